import { Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import { type LeAccessory, standardUuid } from '../../phone/simulated_link';
import { memoryTexts } from '../../phone/storage';
import { type Point, touch } from '../../phone/touches';
import type { Meet } from '../accessory';
import { KeptAccessory } from '../kept_accessory';
import { lowFirstAt } from '../two_bytes';
import { fittedPlace, reachOf } from './fitted_places';
import { gamepadUpdate } from './gamepad_update';
import { describeKey, type Way, wayOfStick, waysOf } from './key_records';

const ownUuid = (short: string) => `0000${short}-3c17-d293-8e48-14fe2e4da212`;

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
const FITTED = 3;
/** In its fitted mode the gamepad is told a part of the stick's reach. */
const STICK_SCALE = 5;
const modes = { 0: 'Known phones', 2: 'Activator', [FITTED]: 'Fitted touches' };

/** What the app can set with a frame, by the frame's command. */
const settings = { 2: 'stick', 4: 'direction', 5: 'screen' } as const;
const noKeys = {
  /** The records of each key. */
  keys: {} as Record<number, number[]>,
  stick: [] as number[],
  direction: [] as number[],
  screen: [] as number[],
};

const memory = {
  version: 'HQ19210101V1',
  battery: 80,
  mode: 2,
  gattMode: 0,
  functionKeys: [1, 2, 3],
  saved: noKeys,
};

const utf8 = (text: string) => new TextEncoder().encode(text);
const wordsIn = (bytes: number[]) =>
  bytes.flatMap((_, at) => (at % 2 ? [] : [lowFirstAt(bytes, at)]));
/** Until the app has told another one. */
const UNKNOWN_SCREEN: Point = [844, 390];

/** The left half of a gamepad. It touches the screen where the app has told each of its keys to. */
export class Gamepad extends KeptAccessory<typeof memory> implements LeAccessory {
  readonly kind = 'gamepad';
  readonly updates = [gamepadUpdate];
  readonly publications = () => import('./gamepad_publications');
  ignoresCalibration = false;
  /** What its keys do on the phone's screen, in shares of that. */
  readonly touches = new Subject<{ key: string; ways: Way[] }>();
  /** What its keys do now; only what the app lets it save outlives a restart. */
  private held = this.memory.value.saved;
  private touch = '';

  private readonly calibrations = new Subject<number[]>();
  readonly services: LeAccessory['services'] = {
    [standardUuid('180f')]: { [standardUuid('2a19')]: { read: () => [this.memory.value.battery] } },
    [ownUuid('a0a0')]: {
      [standardUuid('a001')]: { writeWithoutResponse: (frame) => this.receive(frame) },
      [standardUuid('a002')]: { notify: this.frames },
    },
    [ownUuid('d0ff')]: {
      [standardUuid('ffd3')]: { read: () => utf8('1') },
      [standardUuid('ffd4')]: { read: () => utf8(this.memory.value.version) },
    },
    [ownUuid('e0ff')]: {
      [standardUuid('ffe4')]: { read: () => utf8('Varnel Kite HQ19') },
      [standardUuid('ffe9')]: {
        writeWithoutResponse: ([command]) => command === CALIBRATE && this.calibrate(),
        notify: this.calibrations,
      },
      [standardUuid('ffea')]: {
        read: () => [this.memory.value.gattMode],
        write: ([gattMode]) => this.memory.change({ gattMode }),
      },
      [standardUuid('ffeb')]: {
        read: () => this.memory.value.functionKeys,
        write: (keys) => this.memory.change({ functionKeys: [...keys] }),
      },
      [standardUuid('ffec')]: { read: () => memory.functionKeys },
    },
  };

  constructor(texts = memoryTexts(), address = '19:00:00:00:00:01') {
    super(texts, { name: 'HQ19', address, memory });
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
    this.touchScreen(key, waysOf(records, this.screen, this.placeOf));
  }

  /** Someone pushes the stick, which may have been turned by a quarter. */
  private push(label: string, [right, down]: Point) {
    const isTurned = this.held.direction[0] === 1;
    const to: Point = isTurned ? [-down, right] : [right, down];
    const reach = (told: number) => (this.mode === FITTED ? STICK_SCALE * reachOf(told) : told);
    this.touchScreen(label, wayOfStick(this.held.stick, to, this.placeOf, reach));
  }

  /** Where it touches for a place that it was told. */
  private placeOf = (told: Point) =>
    this.mode === FITTED ? fittedPlace(told, this.screen[1]) : told;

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

  receive(frame: Uint8Array) {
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

  private calibrate() {
    if (!this.ignoresCalibration) setTimeout(() => this.calibrations.next([1]), CALIBRATION_TIME);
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
