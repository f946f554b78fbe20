import { BehaviorSubject, combineLatest, map, Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import type { LeAccessory } from '../../phone/bluetooth_le';
import { KeptRecord, keptSwitch, memoryTexts } from '../../phone/storage';
import { type Point, touch } from '../../phone/touches';
import type { Accessory, Meet } from '../accessory';
import { Answers } from '../answers';
import { ImageReceiver } from './image_receiver';
import { describe, entriesOf, type KeyTable, keyNames, waysOf } from './key_table';
import { FrameReceiver, shortFrame, sumOf } from './keyboard_frames';
import { keyboardUpdates } from './keyboard_updates';

const uuid = (short: string) => `0000${short}-0000-1000-8000-00805f9b34fb`;
const imageUuid = (short: string) => `f000${short}-0451-4000-b000-000000000000`;

const KEYS_SERVICE = uuid('0000');
const FRAMES = uuid('ffe1');
const REPLIES = uuid('ffe2');
const IMAGE_SERVICE = imageUuid('ffc0');
const IMAGE = imageUuid('ffc1');
const BLOCKS = imageUuid('ffc2');
const VERSION = uuid('2a26');

const SERVICES: Record<string, string> = {
  [REPLIES]: KEYS_SERVICE,
  [IMAGE]: IMAGE_SERVICE,
  [BLOCKS]: IMAGE_SERVICE,
};

const ASK_BANK = [0];
const RESTART_TIME = 2000;
const LAST_WORDS_TIME = 500;

const noTable: KeyTable = { width: 0, height: 0, bytes: [] };

const factoryMemory = {
  version: 'K103',
  bank: 'A',
  /** In the bank that doesn't run. */
  otherVersion: '',
  battery: 70,
  table: noTable,
};

const TAKEN = 0;
const REFUSED = 1;
const REPORT_LENGTH = 18;

/** What a key table knows beside the keys. */
const otherNames: Record<number, string> = { 242: 'Mouse', 247: 'Wheel', 254: 'Mouse' };

const modifiers: Record<number, number> = { 224: 1, 225: 2, 226: 4 };
const mouseButtons: Record<number, number> = { 240: 1, 241: 2, 243: 8, 244: 16 };

/** What its combined keys tell. */
const combinedKeys = {
  'Ctrl + Fn': [0xf8, 1],
  'Ctrl + Alt': [0xf9, 1],
  'Fn + F1': [0xfa, 0],
};

const wordAt = (data: number[], at: number) => ((data[at] ?? 0) << 8) | (data[at + 1] ?? 0);

/** The one-handed keyboard with its mouse. It touches the screen where the app has told its keys to. */
export class Keyboard implements Accessory, LeAccessory {
  readonly name = 'VarnelKite_k20';
  readonly kind = 'keyboard';
  readonly manufacturerData = {};
  readonly services = [
    { uuid: uuid('180a'), characteristics: [{ uuid: VERSION, properties: { read: true } }] },
    {
      uuid: KEYS_SERVICE,
      characteristics: [
        { uuid: FRAMES, properties: { write: true } },
        { uuid: REPLIES, properties: { notify: true } },
      ],
    },
    {
      uuid: IMAGE_SERVICE,
      characteristics: [
        { uuid: IMAGE, properties: { write: true, notify: true } },
        { uuid: BLOCKS, properties: { writeWithoutResponse: true, notify: true } },
      ],
    },
  ];
  readonly notifications = new Subject<{
    service: string;
    characteristic: string;
    bytes: Uint8Array;
  }>();
  readonly updates = keyboardUpdates;
  readonly publications = () => import('./keyboard_publications');
  /** Where the bench has put it. While it restarts, it is out of reach all the same. */
  readonly near;
  readonly inReach = new BehaviorSubject(false);
  silent = false;
  refusesLayouts = false;
  refusesUpdate = false;
  readonly memory: KeptRecord<typeof factoryMemory>;
  /** What it does on the phone's screen: each key is a finger of its own. */
  readonly touches = new Subject<{ key: string; ways: Point[][] }>();
  private readonly replies = new Answers((bytes) => this.tell(REPLIES, bytes));
  /** Replaces the answers to a command. */
  readonly answers = this.replies.replace;
  private readonly restarting = new BehaviorSubject(false);
  private readonly frames = new FrameReceiver();
  private readonly image = new ImageReceiver(
    (frame) => this.tell(BLOCKS, frame),
    (title) => this.install(title),
  );
  /** Of the table that is announced, and of the one that has come. */
  private announced = { width: 0, height: 0, sum: 0, length: 0 };
  private next = noTable;
  private isReporting = false;
  private orientation = 90;
  private touch = '';

  constructor(
    texts = memoryTexts(),
    readonly remoteId = '20:00:00:00:00:01',
  ) {
    this.near = keptSwitch(texts, `accessories/${remoteId}`);
    this.memory = new KeptRecord(texts, `accessories/${remoteId}/memory`, factoryMemory);
    combineLatest([this.near, this.restarting])
      .pipe(map(([near, restarting]) => near && !restarting))
      .subscribe(this.inReach);
    this.inReach.subscribe((near) => near || this.hangUp());
  }

  read = () => new TextEncoder().encode(this.memory.value.version);

  write(characteristic: string, bytes: Uint8Array) {
    if (characteristic === BLOCKS) this.image.receive(bytes);
    else if (characteristic === IMAGE) {
      if (`${bytes}` === `${ASK_BANK}`) this.tell(IMAGE, this.bankAnswer);
      else this.image.begin(bytes, this.refusesUpdate ? 'refused' : undefined);
    } else {
      const whole = this.frames.receive(bytes);
      if (whole) this.obey(whole.command, whole.data);
    }
  }

  rows(): BenchRow[] {
    const { version, bank, otherVersion, battery, table } = this.memory.value;
    const { fault } = this.frames;
    const places: Record<string, string> = {};
    for (const entry of entriesOf(table)) {
      const label = keyNames[entry.key] ?? otherNames[entry.key] ?? `Key ${entry.key}`;
      places[label] = [places[label], describe(entry)].filter(Boolean).join('; ');
    }
    return [
      ...Object.entries(keyNames).map(([code, label]) => ({
        label,
        press: () => this.press(Number(code)),
      })),
      ...Object.entries(combinedKeys).map(([label, [code = 0, data = 0]]) => ({
        label,
        press: () => this.tell(REPLIES, shortFrame(code, data)),
      })),
      { label: 'Pressed', value: this.touch },
      { label: 'Reports its keys', value: this.isReporting ? 'yes' : 'no' },
      { label: 'Screen', value: `${table.width} × ${table.height}` },
      { label: 'Turned', value: `${this.orientation}°` },
      ...Object.entries(places).map(([label, value]) => ({ label, value })),
      { label: 'Bank', value: `${bank}, the other one holds ${otherVersion || 'nothing'}` },
      { label: 'Transfer', value: this.image.course },
      ...(fault ? [{ label: 'Last fault', value: fault }] : []),
      { label: 'Battery', value: battery, set: (battery) => this.memory.change({ battery }) },
      { label: 'Firmware', value: version, set: (version) => this.memory.change({ version }) },
      switchRow('Refuse layouts', this, 'refusesLayouts'),
      switchRow('Refuse the update', this, 'refusesUpdate'),
      { label: 'Drop', press: () => this.restart(0) },
    ];
  }

  /** Someone presses a key and lets it go. */
  press(code: number) {
    if (!this.inReach.value) return;
    const key = keyNames[code] ?? '';
    const entries = entriesOf(this.memory.value.table).filter((entry) => entry.key === code);
    const turn = ([x, y]: Point): Point => (this.orientation === 90 ? [x, y] : [1 - x, 1 - y]);
    const ways = waysOf(code, this.memory.value.table).map((way) => way.map(turn));
    const other = ways.length ? 'push the stick' : 'nothing';
    this.touch = `${key}: ${entries.map(describe).join('; ') || other}`;
    this.touches.next({ key, ways });
    if (!this.isReporting || this.silent) return;
    const { [code]: modifier = 0 } = modifiers;
    const { [code]: button = 0 } = mouseButtons;
    this.report(button, modifier, modifier || button ? 0 : code);
    this.report(0, 0, 0);
  }

  private report(button: number, modifier: number, key: number) {
    const report = Array<number>(REPORT_LENGTH).fill(0);
    Object.assign(report, { 0: 0xa5, 1: REPORT_LENGTH, 3: button, 9: modifier, 10: key });
    this.tell(REPLIES, report);
  }

  private obey(command: number, data: number[]) {
    const reply = this.commands[command]?.(data);
    if (reply !== undefined) this.replies.give([command], shortFrame(command, reply));
  }

  /** What it does on each command, and the value of its reply. */
  private readonly commands: Record<number, (data: number[]) => number | undefined> = {
    4: () => this.memory.value.battery,
    128: () => {
      this.tell(IMAGE, this.bankAnswer);
      setTimeout(() => this.runOtherBank(), LAST_WORDS_TIME);
      return undefined;
    },
    178: ([isOn = 0]) => {
      this.isReporting = isOn === 1;
      return isOn;
    },
    180: ([isOn = 0]) => {
      this.memory.change({ table: this.next });
      return isOn;
    },
    182: ([isOther]) => {
      this.orientation = isOther ? 270 : 90;
      return undefined;
    },
    192: (data) => {
      const [height, width] = [wordAt(data, 2), wordAt(data, 4)];
      this.announced = { height, width, sum: data[7] ?? 0, length: wordAt(data, 8) };
      return this.refusesLayouts || !height || !width ? REFUSED : TAKEN;
    },
    193: (bytes) => {
      const { width, height, sum, length } = this.announced;
      if (sum !== sumOf(bytes) || length !== bytes.length) return REFUSED;
      this.next = { width, height, bytes };
      return TAKEN;
    },
  };

  private get bankAnswer() {
    const letter = this.memory.value.bank.charCodeAt(0);
    return [0, 14, 0, 124, letter, letter, letter, letter];
  }

  private tell(characteristic: string, bytes: ArrayLike<number>) {
    const service = SERVICES[characteristic] ?? '';
    this.notifications.next({ service, characteristic, bytes: Uint8Array.from(bytes) });
  }

  /** Images say for which bank they are, and their version. */
  private install(title: string) {
    const { bank } = this.memory.value;
    const [, target, version = ''] = title.match(/^(keyboard_[ab]) (\S+)$/) ?? [];
    if (target !== (bank === 'A' ? 'keyboard_b' : 'keyboard_a')) return 'not made for this bank';
    this.memory.change({ otherVersion: version });
    setTimeout(() => this.restart(), LAST_WORDS_TIME);
    return undefined;
  }

  private runOtherBank() {
    const { bank, version, otherVersion } = this.memory.value;
    if (otherVersion)
      this.memory.change({
        bank: bank === 'A' ? 'B' : 'A',
        version: otherVersion,
        otherVersion: version,
      });
    this.restart();
  }

  private restart(time = RESTART_TIME) {
    this.restarting.next(true);
    if (time) setTimeout(() => this.restarting.next(false), time);
    else this.restarting.next(false);
  }

  private hangUp() {
    this.replies.hangUp();
    this.image.abort();
    this.isReporting = false;
  }
}

const meet: Meet = ({ phone, lowEnergy }) => {
  const keyboard = new Keyboard(phone.texts);
  lowEnergy(keyboard);
  keyboard.touches.subscribe(async ({ key, ways }) => {
    for (const way of ways) await touch(phone, key, way);
  });
  return [keyboard];
};
export default meet;
