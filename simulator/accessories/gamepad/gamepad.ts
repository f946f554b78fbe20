import { Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import type { LeAccessory } from '../../phone/bluetooth_le';
import { KeptRecord, keptSwitch, memoryTexts } from '../../phone/storage';
import { type Point, touch } from '../../phone/touches';
import type { Accessory, Meet } from '../accessory';
import { Answers } from '../answers';
import { gamepadUpdate } from './gamepad_update';
import { describeKey, type Way, wayOfStick, waysOf } from './key_records';

const uuid = (short: string) => `0000${short}-0000-1000-8000-00805f9b34fb`;
const service = (short: string) => `0000${short}-3c17-d293-8e48-14fe2e4da212`;

const BATTERY = uuid('2a19');
const FRAMES = uuid('a001');
const REPLIES = uuid('a002');
const PATCH = uuid('ffd3');
const VERSION = uuid('ffd4');
const NAME = uuid('ffe4');
const CALIBRATION = uuid('ffe9');
const GATT_MODE = uuid('ffea');
const FUNCTION_KEYS = uuid('ffeb');
const FIRST_FUNCTION_KEYS = uuid('ffec');

const read = { read: true };
const services = Object.entries({
  [uuid('180f')]: { [BATTERY]: read },
  [service('a0a0')]: { [FRAMES]: { writeWithoutResponse: true }, [REPLIES]: { notify: true } },
  [service('d0ff')]: { [PATCH]: read, [VERSION]: read },
  [service('e0ff')]: {
    [NAME]: read,
    [CALIBRATION]: { writeWithoutResponse: true, notify: true },
    [GATT_MODE]: { read: true, write: true },
    [FUNCTION_KEYS]: { read: true, write: true },
    [FIRST_FUNCTION_KEYS]: read,
  },
}).map(([uuid, characteristics]) => ({
  uuid,
  characteristics: Object.entries(characteristics).map(([uuid, properties]) => ({
    uuid,
    properties,
  })),
}));

const CALIBRATE = 0x1e;
const CALIBRATION_TIME = 3000;

/** The keys by their codes. */
const keys: Record<number, string> = {
  1: 'LT',
  2: 'LB',
  3: 'Up',
  4: 'Down',
  5: 'Left',
  6: 'Right',
  8: 'L3',
  9: 'Ext R',
  10: 'Ext L',
};
/** Where the stick can be pushed. */
const pushes: Record<string, Point> = {
  'Stick up': [0, -1],
  'Stick down': [0, 1],
  'Stick left': [-1, 0],
  'Stick right': [1, 0],
};
const modes = { 0: 'Known phones', 2: 'Activator', 3: 'Fitted touches' };

/** What the app can set with a frame, by the frame's command. */
const settings = { 2: 'stick', 4: 'direction', 5: 'screen' } as const;
const noKeys = {
  /** The records of each key. */
  keys: {} as Record<number, number[]>,
  stick: [] as number[],
  direction: [] as number[],
  screen: [] as number[],
};

const factoryMemory = {
  version: 'HQ19210101V1',
  battery: 80,
  mode: 2,
  gattMode: 0,
  functionKeys: [1, 2, 3],
  saved: noKeys,
};

const utf8 = (text: string) => new TextEncoder().encode(text);
const wordsIn = (bytes: number[]) =>
  bytes.flatMap((low, at) => (at % 2 ? [] : [low | ((bytes[at + 1] ?? 0) << 8)]));
/** Until the app has told another one. */
const UNKNOWN_SCREEN: Point = [844, 390];

/** The left half of a gamepad. It touches the screen where the app has told each of its keys to. */
export class Gamepad implements Accessory, LeAccessory {
  readonly name = 'HQ19';
  readonly kind = 'gamepad';
  readonly manufacturerData = {};
  readonly services = services;
  readonly notifications = new Subject<{
    service: string;
    characteristic: string;
    bytes: Uint8Array;
  }>();
  readonly inReach;
  readonly updates = [gamepadUpdate];
  readonly publications = () => import('./gamepad_publications');
  silent = false;
  ignoresCalibration = false;
  private readonly replies = new Answers((bytes) => this.tell(service('a0a0'), REPLIES, bytes));
  /** Replaces the answers to a command. */
  readonly answers = this.replies.replace;
  /** What its keys do on the phone's screen, in shares of that. */
  readonly touches = new Subject<{ key: string; ways: Way[] }>();
  readonly memory: KeptRecord<typeof factoryMemory>;
  /** What its keys do now; only what the app lets it save outlives a restart. */
  private held: typeof noKeys;
  private touch = '';

  constructor(
    texts = memoryTexts(),
    readonly remoteId = '19:00:00:00:00:01',
  ) {
    this.inReach = keptSwitch(texts, `accessories/${remoteId}`);
    this.memory = new KeptRecord(texts, `accessories/${remoteId}/memory`, factoryMemory);
    this.held = this.memory.value.saved;
    this.inReach.subscribe((near) => near || this.replies.hangUp());
  }

  read(characteristic: string) {
    const { battery, version, gattMode, functionKeys } = this.memory.value;
    const values: Record<string, ArrayLike<number>> = {
      [BATTERY]: [battery],
      [PATCH]: utf8('1'),
      [VERSION]: utf8(version),
      [NAME]: utf8('Varnel Kite HQ19'),
      [GATT_MODE]: [gattMode],
      [FUNCTION_KEYS]: functionKeys,
      [FIRST_FUNCTION_KEYS]: factoryMemory.functionKeys,
    };
    return Uint8Array.from(values[characteristic] ?? []);
  }

  write(characteristic: string, bytes: Uint8Array) {
    const [first = 0] = bytes;
    if (characteristic === FRAMES) this.receive([...bytes]);
    if (characteristic === GATT_MODE) this.memory.change({ gattMode: first });
    if (characteristic === FUNCTION_KEYS) this.memory.change({ functionKeys: [...bytes] });
    if (characteristic === CALIBRATION && first === CALIBRATE && !this.ignoresCalibration)
      setTimeout(() => this.tell(service('e0ff'), CALIBRATION, [1]), CALIBRATION_TIME);
  }

  rows(): BenchRow[] {
    const { battery, version, mode, gattMode, functionKeys } = this.memory.value;
    const { held } = this;
    const row = (label: string, value: string) => (value ? [{ label, value }] : []);
    return [
      ...Object.entries(keys).map(([code, label]) => ({
        label,
        press: () => this.press(Number(code)),
      })),
      ...Object.entries(pushes).map(([label, to]) => ({
        label,
        press: () => this.push(label, to),
      })),
      ...row('Pressed', this.touch),
      ...Object.entries(keys).flatMap(([code, label]) =>
        row(label, describeKey(held.keys[Number(code)] ?? [])),
      ),
      ...row('Stick', wordsIn(held.stick).join(', ')),
      ...row('Turned', held.direction.join()),
      ...row('Screen', wordsIn(held.screen).join(', ')),
      {
        label: 'Saved',
        value: JSON.stringify(this.memory.value.saved) === JSON.stringify(held) ? 'yes' : 'no',
      },
      {
        label: 'Mode',
        value: `${mode}`,
        options: modes,
        set: (mode: string) => this.turnTo(Number(mode)),
      },
      { label: 'Battery', value: battery, set: (battery) => this.memory.change({ battery }) },
      { label: 'Firmware', value: version, set: (version) => this.memory.change({ version }) },
      switchRow('Ignore calibration', this, 'ignoresCalibration'),
      { label: 'Function keys', value: functionKeys.join() },
      { label: 'GATT mode', value: gattMode ? 'on' : 'off' },
    ];
  }

  /** Someone presses a key. */
  press(code: number) {
    const { [code]: key = '' } = keys;
    const { [code]: records = [] } = this.held.keys;
    this.touch = `${key}: ${describeKey(records) || 'nothing'}`;
    this.touchScreen(key, waysOf(records, this.screen));
  }

  /** Someone pushes the stick, which may have been turned by a quarter. */
  private push(label: string, [right, down]: Point) {
    const isTurned = this.held.direction[0] === 1;
    this.touchScreen(label, wayOfStick(this.held.stick, isTurned ? [-down, right] : [right, down]));
  }

  /** The sides of the screen in the units of the keys. */
  private get screen(): Point {
    const [, , width = 0, height = 0] = wordsIn(this.held.screen);
    return width && height ? [width, height] : UNKNOWN_SCREEN;
  }

  private touchScreen(key: string, ways: Way[]) {
    if (!this.inReach.value) return;
    const [width, height] = this.screen;
    const share = ([x, y]: Point): Point => [x / width, y / height];
    this.touches.next({
      key,
      ways: ways.map((way) => ({ ...way, points: way.points.map(share) })),
    });
  }

  private receive(frame: number[]) {
    const [length, , operation, , command = 0, ...data] = frame;
    if (length !== frame.length) return;
    const [first = 0, ...rest] = data;
    const setting = settings[command as keyof typeof settings];
    if (setting) this.held = { ...this.held, [setting]: data };
    if (command === 1 && operation) this.turnTo(first);
    if (command === 1 && !operation) this.replies.give([1], [0x56, 8, 0, 0, 1, this.mode]);
    if (command === 3) this.held = { ...this.held, keys: { ...this.held.keys, [first]: rest } };
    if (command === 16) this.memory.change({ saved: this.held });
    if (command === 17) this.held = noKeys;
  }

  private get mode() {
    return this.memory.value.mode;
  }

  /** Works in another mode from now on, for which it has to be connected anew. */
  turnTo(mode: number) {
    this.memory.change({ mode });
    this.restart();
  }

  restart() {
    if (!this.inReach.value) return;
    this.inReach.next(false);
    this.inReach.next(true);
  }

  private tell(service: string, characteristic: string, bytes: ArrayLike<number>) {
    this.notifications.next({ service, characteristic, bytes: Uint8Array.from(bytes) });
  }
}

const meet: Meet = ({ phone, lowEnergy }) => {
  const gamepad = new Gamepad(phone.texts);
  lowEnergy(gamepad);
  gamepad.touches.subscribe(async ({ key, ways }) => {
    for (const { points, rest } of ways) await touch(phone, key, points, rest);
  });
  return [gamepad];
};
export default meet;
