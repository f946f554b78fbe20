import { Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import { type LeAccessory, standardUuid } from '../../phone/simulated_link';
import { memoryTexts } from '../../phone/storage';
import { type Point, touch } from '../../phone/touches';
import type { Meet } from '../accessory';
import { FramedCommands, shortFrame, sumOf } from '../frames';
import { KeptAccessory } from '../kept_accessory';
import { highFirstAt } from '../two_bytes';
import { ImageReceiver } from './image_receiver';
import { describe, entriesOf, type KeyTable, keyNames, waysOf } from './key_table';
import { keyboardUpdates } from './keyboard_updates';

const imageUuid = (short: string) => `f000${short}-0451-4000-b000-000000000000`;

const PACKET_LENGTH = 20;
const ASK_BANK = [0];
const RESTART_TIME = 2000;
const LAST_WORDS_TIME = 500;

const noTable: KeyTable = { width: 0, height: 0, bytes: [] };

const memory = {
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

/** The one-handed keyboard with its mouse. It touches the screen where the app has told its keys to. */
export class Keyboard extends KeptAccessory<typeof memory> implements LeAccessory {
  readonly kind = 'keyboard';
  readonly updates = keyboardUpdates;
  readonly publications = () => import('./keyboard_publications');
  refusesLayouts = false;
  refusesUpdate = false;
  /** What it does on the phone's screen: each key is a finger of its own. */
  readonly touches = new Subject<{ key: string; ways: Point[][] }>();
  /** Of the table that is announced, and of the one that has come. */
  private announced = { width: 0, height: 0, sum: 0, length: 0 };
  private next = noTable;
  private isReporting = false;
  private orientation = 90;
  private touch = '';

  private readonly bankAnswers = new Subject<number[]>();
  private readonly stops = new Subject<number[]>();
  private readonly image = new ImageReceiver(
    (frame) => this.stops.next(frame),
    (title) => this.install(title),
  );
  readonly services: LeAccessory['services'] = {
    [standardUuid('180a')]: {
      [standardUuid('2a26')]: { read: () => new TextEncoder().encode(this.memory.value.version) },
    },
    [standardUuid('0000')]: {
      [standardUuid('ffe1')]: { write: (frame) => this.receive(frame) },
      [standardUuid('ffe2')]: { notify: this.frames },
    },
    [imageUuid('ffc0')]: {
      [imageUuid('ffc1')]: { write: (bytes) => this.beginImage(bytes), notify: this.bankAnswers },
      [imageUuid('ffc2')]: {
        writeWithoutResponse: (block) => this.image.receive(block),
        notify: this.stops,
      },
    },
  };

  constructor(texts = memoryTexts(), address = '20:00:00:00:00:01') {
    super(texts, { name: 'VarnelKite_k20', address, memory });
  }

  receive(frame: Uint8Array) {
    this.commands.receive(frame);
  }

  rows(): BenchRow[] {
    const { version, bank, otherVersion, battery, table } = this.memory.value;
    const { fault } = this.commands;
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
        press: () => this.tell(shortFrame(code, data)),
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
      { label: 'Drop', press: () => this.restart() },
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
    this.tell(report);
  }

  private readonly commands = new FramedCommands(
    {
      4: () => [this.memory.value.battery],
      128: () => {
        this.bankAnswers.next(this.bankAnswer);
        setTimeout(() => this.runOtherBank(), LAST_WORDS_TIME);
        return undefined;
      },
      178: ([isOn = 0]) => {
        this.isReporting = isOn === 1;
        return [isOn];
      },
      180: ([isOn = 0]) => {
        this.memory.change({ table: this.next });
        return [isOn];
      },
      182: ([isOther]) => {
        this.orientation = isOther ? 270 : 90;
        return undefined;
      },
      192: (data) => {
        const [height, width] = [highFirstAt(data, 2), highFirstAt(data, 4)];
        this.announced = { height, width, sum: data[7] ?? 0, length: highFirstAt(data, 8) };
        return [this.refusesLayouts || !height || !width ? REFUSED : TAKEN];
      },
      193: (bytes) => {
        const { width, height, sum, length } = this.announced;
        if (sum !== sumOf(bytes) || length !== bytes.length) return [REFUSED];
        this.next = { width, height, bytes };
        return [TAKEN];
      },
    },
    this.replies,
    PACKET_LENGTH,
  );

  private tell(frame: number[]) {
    this.frames.next(Uint8Array.from(frame));
  }

  private beginImage(bytes: Uint8Array) {
    if (`${bytes}` === `${ASK_BANK}`) this.bankAnswers.next(this.bankAnswer);
    else this.image.begin(bytes, this.refusesUpdate ? 'refused' : undefined);
  }

  private get bankAnswer() {
    const letter = this.memory.value.bank.charCodeAt(0);
    return [0, 14, 0, 124, letter, letter, letter, letter];
  }

  /** Images say for which bank they are, and their version. */
  private install(title: string) {
    const { bank } = this.memory.value;
    const [, target, version = ''] = title.match(/^(keyboard_[ab]) (\S+)$/) ?? [];
    if (target !== (bank === 'A' ? 'keyboard_b' : 'keyboard_a')) return 'not made for this bank';
    this.memory.change({ otherVersion: version });
    setTimeout(() => this.restart(RESTART_TIME), LAST_WORDS_TIME);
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
    this.restart(RESTART_TIME);
  }

  override hangUp() {
    super.hangUp();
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
