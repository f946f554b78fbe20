/*
 * Plays a gamepad on a simulated low energy link. Frames written to it reach receive, which hands
 * them to the table of commands; answers leave through replies, and reports of keys and
 * calibrations go out through tell. Settings live twice: commands change held, while memory has
 * the state that command 14 last stored, and hanging up sets held back to that. The rows show both
 * and let the bench change what the pad is.
 */
import { type BenchRow, switchRow } from '../../panel/bench_row';
import { type LeAccessory, standardUuid } from '../../phone/simulated_link';
import { memoryTexts } from '../../phone/storage';
import { FramedCommands, partFrames, shortFrame, sumOf } from '../frames';
import { KeptAccessory } from '../kept_accessory';
import { highFirstAt } from '../two_bytes';
import { Calibrations, outcomes } from './calibrations';
import { PadControls } from './pad_controls';
import { firstRecord, isWhole, sealed } from './pad_record';
import { type PadType, protocols, recordLengths } from './pad_types';
import { settingRows } from './setting_rows';

const CALIBRATION = 0x1b;
const RECORD = 0xd6;
/**
 * As the argument of command 252 it asks for the rate instead of setting one; the answer begins
 * with it in both cases.
 */
const READ_RATE = 0x80;
/** Where the record has the keys with turbo; A is the last bit. */
const TURBO_KEYS = 84;

const inputModes = { 6: 'XInput', 1: 'Switch' };

/** What the app sets. */
export interface PadSettings {
  /** 0 for 1000 reports a second, 1 for 500, 2 for 250. */
  rate: number;
  /**
   * Begins with two bytes of sum and two of length, high byte first. After a change it has to be
   * sealed again, or isWhole no longer holds.
   */
  record: number[];
  /** Those of M1 to M4, from 0 on. */
  macros: Record<number, number[]>;
  /** 1 is the left one, 2 the right one. */
  lights: Record<number, number[]>;
}

/**
 * The type gives just the first values. The bench can change the version, protocol and record
 * length later, so the pad reads those from memory and not from its type.
 */
const memoryOf = ({ version, protocol, recordLength }: PadType) => ({
  version,
  protocol,
  battery: 87,
  inputMode: '6',
  kept: {
    rate: 0,
    record: firstRecord(Number(recordLength)),
    macros: {},
    lights: {},
  } as PadSettings,
});

/** A gamepad of the brand's partner. */
export class PartnerPad extends KeptAccessory<ReturnType<typeof memoryOf>> implements LeAccessory {
  readonly kind = 'partner';
  refusesConnection = false;
  failsWrites = false;
  /** What it works with. Only what the app lets it keep outlives its rest. */
  held = this.memory.value.kept;
  readonly controls = new PadControls(() => this.report());
  readonly calibrations = new Calibrations((target, status) =>
    this.tell(shortFrame(CALIBRATION, target, status, 0)),
  );
  readonly services: LeAccessory['services'] = {
    [standardUuid('0000')]: {
      [standardUuid('ffe1')]: { writeWithoutResponse: (frame) => this.receive(frame) },
      [standardUuid('ffe2')]: { notify: this.frames },
    },
    [standardUuid('180a')]: {
      [standardUuid('2a26')]: { read: () => new TextEncoder().encode(this.memory.value.version) },
    },
  };
  private isReporting = false;

  constructor(
    private readonly type: PadType,
    address: string,
    texts = memoryTexts(),
  ) {
    super(texts, { name: type.name, address, memory: memoryOf(type) });
  }

  /** Its address, and what fills it up. */
  get id() {
    const bytes = this.address.split(':').map((part) => Number.parseInt(part, 16));
    // A missing byte becomes its own index: six address bytes 71, 0, 0, 0, 0, 1 are followed by 6
    // and 7.
    return Array.from({ length: 8 }, (_, index) => bytes[index] ?? index);
  }

  rows(): BenchRow[] {
    const { version, protocol, battery, inputMode, kept } = this.memory.value;
    const { fault } = this.commands;
    return [
      ...this.controls.rows(),
      { label: 'Reports its keys', value: this.isReporting ? 'yes' : 'no' },
      ...settingRows(this.held, kept, Number(protocol)),
      { label: 'Turbo of A on or off', press: () => this.turnTurbo() },
      { label: 'Calibration', value: this.calibrations.course },
      {
        label: 'A calibration',
        value: this.calibrations.outcome,
        options: outcomes,
        set: (outcome: string) => Object.assign(this.calibrations, { outcome }),
      },
      ...(fault ? [{ label: 'Last fault', value: fault }] : []),
      { label: 'Battery', value: battery, set: (battery) => this.memory.change({ battery }) },
      { label: 'Firmware', value: version, set: (version) => this.memory.change({ version }) },
      {
        label: 'Input mode',
        value: inputMode,
        options: inputModes,
        set: (inputMode: string) => this.become({ inputMode }),
      },
      {
        label: 'Protocol',
        value: protocol,
        options: protocols,
        set: (protocol: string) => this.become({ protocol }),
      },
      {
        label: 'Length of the record',
        value: `${kept.record.length}`,
        options: recordLengths,
        // The new record has to go into kept, because the restart takes held from there. Kept
        // macros, lights and rate stay as they are.
        set: (length: string) =>
          this.become({ kept: { ...kept, record: firstRecord(Number(length)) } }),
      },
      switchRow('Refuse the connection', this, 'refusesConnection'),
      switchRow('Fail writes', this, 'failsWrites'),
      { label: 'Drop', press: () => this.restart() },
    ];
  }

  /** Is another one from now on, for which it has to be connected anew. */
  become(change: Partial<ReturnType<typeof memoryOf>>) {
    // Memory changes first, since the restart reloads held from it. Settings that weren't
    // committed are lost on the way.
    this.memory.change(change);
    this.restart();
  }

  receive(frame: Uint8Array) {
    if (this.failsWrites) throw new Error('The pad takes nothing');
    // Set anew for each frame, as the protocol in memory may have changed since the last one.
    this.commands.packetLength = this.packetLength;
    this.commands.receive(frame);
  }

  /**
   * Uncommitted settings are dropped here, and the next connection has to ask for reports again.
   */
  override hangUp() {
    super.hangUp();
    this.held = this.memory.value.kept;
    this.isReporting = false;
    this.calibrations.stop();
  }

  /**
   * Each handler gets the data of its command. An array that it returns becomes the data of the
   * answer; undefined leaves the command without one.
   */
  private readonly commands = new FramedCommands(
    {
      4: () => [this.memory.value.battery],
      11: () => [Number(this.memory.value.protocol)],
      14: () => {
        this.memory.change({ kept: this.held });
        return [0];
      },
      // Answers nothing itself: the status follows through tell, once the calibration has one.
      [CALIBRATION]: ([target = 0, action]) => {
        this.calibrations.receive(target, action === 1);
        return undefined;
      },
      // The fourth byte names the zone, and the whole data is stored under it, so a second light
      // for the same zone replaces the first.
      112: (light) => {
        const [, , , zone = 0] = light;
        this.hold({ lights: { ...this.held.lights, [zone]: light } });
        return undefined;
      },
      210: () => {
        this.isReporting = true;
        // The timer puts the first report after the handling of the command. It tells the keys
        // held at that moment, without waiting for a change.
        setTimeout(() => this.report());
        return undefined;
      },
      212: () => [Number(this.memory.value.inputMode)],
      [RECORD]: () => {
        this.tellRecord();
        return undefined;
      },
      215: (data) => {
        // The record says its own length in bytes 2 and 3, so with 240 the byte at index 240 is
        // the sum. That byte may be absent, but if it is there it must fit.
        const record = data.slice(0, highFirstAt(data, 2));
        const [sum] = data.slice(record.length);
        // A record of the other length is refused even if its own sum is right.
        const isSound = isWhole(record) && record.length === this.held.record.length;
        if (!isSound || (sum !== undefined && sum !== sumOf(record)))
          return this.refuse(`damaged record ${data}`);
        this.hold({ record });
        return [0];
      },
      216: ([slot = 0, ...macro]) => {
        // A macro has the same head as a record, so the same check serves both. Taken or refused,
        // it gets no answer.
        if (slot > 3 || !isWhole(macro)) return this.refuse(`damaged macro ${macro}`);
        this.hold({ macros: { ...this.held.macros, [slot]: macro } });
        return undefined;
      },
      239: () => this.id,
      252: ([rate = 0]) => {
        // A 2 is held and answered with 0x80, 2; a 0x80 changes nothing and gets the rate that is
        // held.
        if (rate !== READ_RATE) this.hold({ rate });
        return [READ_RATE, this.held.rate];
      },
    },
    this.replies,
    0,
  );

  private get packetLength() {
    // A length given by the type wins whatever the protocol. Otherwise protocol 53 still has 48
    // and 54 already 72.
    return this.type.packetLength ?? (Number(this.memory.value.protocol) < 54 ? 48 : 72);
  }

  private hold(change: Partial<PadSettings>) {
    // Makes a new object instead of changing the old one, as held can be the very object that
    // memory keeps; changing that would keep a setting without a commit.
    this.held = { ...this.held, ...change };
  }

  /**
   * Notes the fault for the bench and returns undefined, so the handler that returns this sends no
   * answer.
   */
  private refuse(fault: string) {
    this.commands.fault = fault;
    return undefined;
  }

  private report() {
    if (this.isReporting) this.tell(this.controls.report);
  }

  private tell(frame: number[]) {
    // Frames told while the pad is out of reach or silent are dropped, not saved for later.
    if (this.inReach.value && !this.silent) this.replies.tell(Uint8Array.from(frame));
  }

  private tellRecord() {
    const [first = [], ...others] = partFrames(RECORD, this.held.record, this.packetLength);
    this.replies.give([RECORD], first);
    for (const frame of others) this.tell(frame);
  }

  /** Someone sets it at the pad itself. */
  private turnTurbo() {
    // Flips the last bit alone, so the turbo of the other keys in this byte stays: 6 becomes 7,
    // then 6 again. The sum must be made anew, and the app is told without having asked.
    const record = this.held.record.map((byte, at) => (at === TURBO_KEYS ? byte ^ 1 : byte));
    this.hold({ record: sealed(record) });
    this.tellRecord();
  }
}
