import { interval, timer } from 'rxjs';
import type { BleDevice } from '../../../plugins/bluetooth_le/bluetooth_le';
import { GattConnection } from '../../bluetooth/gatt_connection';
import { GattRequestManager } from '../../bluetooth/gatt_request_manager';
import { HeldRecord } from '../../bluetooth/held_record';
import { Log } from '../../kit/log';
import { restAfter } from '../../kit/patience';
import { pause } from '../../kit/pause';
import { checkEarbudsUpdate } from '../check_earbuds_update';
import type { BaseDeviceBean, EarbudsModel } from '../earbuds_model';

/**
 * What a setting holds: either plain numbers, each for a field of the record, or something of its own,
 * which answers nothing where a part of it is missing.
 */
type Content<Bean> =
  (keyof Bean | undefined)[] | ((data: number[], bean: Bean) => Partial<Bean> | undefined);

/** How one family of earbuds speaks. Settings go by the family's own numbers. */
export interface EarbudsProtocol<Bean> {
  service: string;
  uuids: { frames: string; replies: string };
  /** In the order in which they are read after each connect. */
  settings: [setting: number, Content<Bean>][];
  /** The setting that is read again and again. */
  polled?: number;
  /** Milliseconds that the earbuds need before they can be told to notify. */
  settling?: number;
  queryFrame(setting: number): number[];
  changeFrame(setting: number, data: number[]): number[];
  /** The setting and the data of a change that is not made of plain numbers. */
  pack(change: Partial<Bean>): [setting: number, data: number[]] | undefined;
  /** What the earbuds tell in a frame; nothing when it is cut off or foreign. */
  unpack(frame: number[]): { setting?: number; data: number[] } | undefined;
}

const PERIOD = 5000;
/** How long both earbuds may take to agree on a change. */
const AGREEING = 1000;

/** What the app and earbuds on low-energy Bluetooth say to each other. */
export class LowEnergyEarbudsLink<Bean extends BaseDeviceBean> {
  private readonly record;
  private readonly contents;
  private readonly requests = new GattRequestManager();
  private connection: GattConnection;
  /** They have been told to answer. */
  private isOpen = false;

  constructor(
    private readonly model: EarbudsModel<Bean>,
    private readonly protocol: EarbudsProtocol<Bean>,
  ) {
    this.connection = new GattConnection([protocol.service], protocol.uuids);
    this.record = new HeldRecord(model.deviceBean);
    this.contents = new Map(protocol.settings);
  }

  async open(device: BleDevice) {
    const { connection, protocol } = this;
    await connection.discover(device);
    if (protocol.settling) await pause(protocol.settling);
    if (!connection.find('replies')) return;
    await connection.listen('replies', (bytes) => this.receive(bytes));
    if (connection.closed) return;
    this.isOpen = true;
    const poll = (setting: number) => {
      const again = () => connection.add(timer(PERIOD).subscribe(() => poll(setting)));
      this.ask(setting, again);
    };
    for (const setting of this.contents.keys())
      if (setting === protocol.polled) poll(setting);
      else this.ask(setting);
    // Once more, if the earbuds have left it unanswered.
    connection.add(interval(PERIOD).subscribe(() => this.requests.startRequest()));
  }

  /** Ends what belongs to the connection, and forgets what the earbuds have told. */
  close() {
    this.connection.unsubscribe();
    this.connection = new GattConnection([this.protocol.service], this.protocol.uuids);
    this.isOpen = false;
    this.requests.clear();
    this.record.forget();
  }

  /**
   * Shows a change and sends what is new of it at once; answers whether it was sent. The earbuds don't
   * say what they make of it, so they are asked. Until they tell, what was sent counts.
   */
  async change(wanted: Partial<Bean>, news: Partial<Bean>) {
    const { connection } = this;
    const [setting, data] = this.pack(news);
    const end = this.record.wish(wanted);
    this.model.notifyListeners();
    const showHeld = () => {
      end(false);
      this.model.notifyListeners();
    };
    const isSent = await this.send(this.protocol.changeFrame(setting, data));
    if (!isSent) showHeld();
    connection.add(timer(AGREEING).subscribe(() => this.isOpen && this.ask(setting, showHeld)));
    return isSent;
  }

  private pack(change: Partial<Bean>): [setting: number, data: number[]] {
    const packed = this.protocol.pack(change);
    if (packed) return packed;
    for (const [setting, content] of this.contents)
      if (Array.isArray(content) && content.some((field) => field && field in change))
        return [setting, content.map((field) => Number((field && change[field]) ?? 0))];
    throw new Error('nothing to change');
  }

  private async send(frame: number[]) {
    if (!this.isOpen) return false;
    try {
      await this.connection.write('frames', frame);
      return true;
    } catch (error) {
      Log.i('LowEnergyEarbudsLink', `${frame}: ${error}`);
      return false;
    }
  }

  /** Asks until the earbuds tell, or go. In between the question rests, so that others get through. */
  private ask(setting: number, onResponse = () => {}, tries = 1) {
    const { connection } = this;
    this.requests.request({
      send: () => this.send(this.protocol.queryFrame(setting)),
      isReply: (frame) => this.protocol.unpack([...frame])?.setting === setting,
      onResponse,
      onFailure: () => {
        const again = () => this.ask(setting, onResponse, tries + 1);
        connection.add(timer(restAfter(tries)).subscribe(again));
      },
    });
  }

  private receive(frame: Uint8Array) {
    const told = this.protocol.unpack([...frame]);
    const content = this.contents.get(told?.setting ?? -1);
    if (!told || !content) return;
    const news = this.read(content, told.data);
    this.record.hold(news);
    this.model.notifyListeners();
    if (news.version) void checkEarbudsUpdate(this.model, { quiet: true });
    this.requests.onResponse(frame);
  }

  private read(content: Content<Bean>, data: number[]): Partial<Bean> {
    if (!Array.isArray(content)) return content(data, this.model.deviceBean) ?? {};
    if (data.length < content.length) return {};
    const values = content.flatMap((field, at) => (field ? [[field, data[at]]] : []));
    return Object.fromEntries(values);
  }
}
