import { GattRequestManager } from '../../bluetooth/gatt_request_manager';
import { HeldRecord } from '../../bluetooth/held_record';
import type { EarbudsLink } from '../bonded_earbuds_model';
import { SerialLine } from '../serial_line';
import type { TwsEarphoneDevice } from './tws_earphone_device';
import {
  type Change,
  Command,
  changeFrame,
  join,
  kindOf,
  queryFrame,
  read,
} from './tws_earphone_frames';
import type { TwsEarphoneModel } from './tws_earphone_model';

const startUpQueries = [
  Command.Version,
  Command.Appearance,
  Command.Battery,
  Command.ClickEvents,
  Command.VoiceMode,
  Command.InsertEarCheck,
  Command.VoiceIndex,
  Command.ProcessMode,
];

/** Earbuds with older firmware don't answer the query for the volume of their prompts. */
const hasVoiceVolumeFeature = (version: string) => version >= 'EK38211115V0';

const NOTHING = new Uint8Array();

/** What the app and the EK38 earbuds say to each other. */
export class TwsEarphoneLink implements EarbudsLink<TwsEarphoneDevice> {
  private readonly record;
  private readonly line = new SerialLine(
    () => this.readAll(),
    (bytes) => this.receive(bytes),
  );
  private readonly requests = new GattRequestManager(() => this.line.reopen());
  /** The beginning of a frame that arrives in pieces. */
  private begun: Uint8Array = NOTHING;

  constructor(private readonly model: TwsEarphoneModel) {
    this.record = new HeldRecord(model.deviceBean);
  }

  open(address: string) {
    this.line.open(address);
  }

  close() {
    this.line.close();
    this.requests.clear();
    this.record.forget();
  }

  change(change: Change) {
    const frame = changeFrame(change);
    const end = this.record.wish(change);
    this.model.notifyListeners();
    return new Promise<boolean>((resolve) => {
      const finish = (isTaken: boolean) => {
        end(isTaken);
        this.model.notifyListeners();
        resolve(isTaken);
      };
      this.requests.request({
        send: () => this.line.write(frame),
        isReply: (reply) => kindOf(reply) === 'changeReply' && reply[4] === frame[4],
        onResponse: (reply) => finish(reply[5] === 0),
        onFailure: () => finish(false),
      });
    });
  }

  /** Takes what the earbuds send. */
  receive(bytes: Uint8Array) {
    const frame = join(this.begun, bytes);
    const kind = kindOf(frame);
    this.begun = kind ? NOTHING : frame;
    if (kind === 'modeReport') this.hold(frame);
    else if (kind) this.requests.onResponse(frame);
  }

  /** Changes that were made before the line was open go first. */
  private readAll() {
    this.begun = NOTHING;
    for (const command of startUpQueries) this.query(command);
    this.requests.startRequest();
  }

  private query(command: Command) {
    this.requests.addRequest({
      send: () => this.line.write(queryFrame(command)),
      isReply: (reply) => kindOf(reply) === 'queryReply' && reply[4] === command,
      onResponse: (reply) => {
        this.hold(reply);
        if (command === Command.ProcessMode && hasVoiceVolumeFeature(this.model.deviceBean.version))
          this.query(Command.VoiceVolume);
      },
    });
  }

  private hold(frame: Uint8Array) {
    this.record.hold(read(frame));
    this.model.notifyListeners();
  }
}
