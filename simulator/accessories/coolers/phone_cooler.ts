/*
 * Simulates a phone cooler that answers command frames and takes new firmware. A frame is looked
 * up by group and operation, its handler reads or changes the memory, and a returned payload goes
 * out as the reply. Image packets take another way, through the receiver, whose callback installs
 * a finished image and then restarts the cooler. Temperature and time left are not counted along
 * but worked out from stored starting moments whenever they are read. The bench rows show and
 * change the same memory.
 */
import { Subject } from 'rxjs';
import { type BenchRow, switchRow } from '../../panel/bench_row';
import { type LeAccessory, standardUuid } from '../../phone/simulated_link';
import type { TextStore } from '../../phone/storage';
import { KeptAccessory } from '../kept_accessory';
import { lowFirst, lowFirstAt } from '../two_bytes';
import { type CoolerType, updatesOf } from './cooler_types';
import { ImageReceiver } from './image_receiver';

const SERVICE = '0000a0a0-3c17-d293-8e48-14fe2e4da212';
const IMAGE_SERVICE = '00010203-0405-0607-0809-0a0b0c0d1912';
const IMAGE = '00010203-0405-0607-0809-0a0b0c0d2b12';

const ON = 255;
const ASK = 250;
/** The effects up to this one are no light. */
const DARK = 1;
const IDLE_DEGREES = 28;
const idleModes: Record<number, string> = { 0: 'off', 251: 'off, light only' };

/** No colder than this while the protection is on. */
const PROTECTED_DEGREES = -8;
/** In this time a cooler comes two thirds nearer to where its fan takes it. */
const COOLING_TIME = 20_000;
const LAST_WORDS_TIME = 500;
const RESTART_TIME = 2000;
const READINGS_TO_OWN = 5;

const HEALTHY_SUPPLY = 500;
const WEAK_SUPPLY = 200;

const utf8 = (text: string) => [...new TextEncoder().encode(text)];

/** The thermistor's voltage. Readers cut the fraction, so it lies in the middle of a degree. */
function millivoltsAt(degrees: number) {
  // Half a degree is added away from zero, so cutting the fraction gives the degree back: 25
  // becomes 25.5 and -8 becomes -8.5. The resistance is relative to that at 25 degrees (298.15 K).
  // For 25 it is about 0.976, which gives 346 mV.
  const kelvin = degrees + Math.sign(degrees) / 2 + 273.15;
  const resistance = Math.exp(4250 * (1 / kelvin - 1 / 298.15));
  return Math.round((3000 * resistance) / (7.5 + resistance));
}

/**
 * With a since of 0 the start lies so far back that the cooler has already reached its fan's goal,
 * and the 25 degrees no longer count.
 */
const factoryMemory = ({ version, light }: CoolerType) => ({
  version,
  light,
  isLit: true,
  fanMode: 250,
  fanLevel: 250,
  isProtected: true,
  timerUnits: 0,
  timerStart: 0,
  /** Its temperature at some time, or for good. */
  warmth: { degrees: 25, since: 0, isFixed: false },
});
type Memory = ReturnType<typeof factoryMemory>;

const warmthFrom = (degrees: number) => ({ degrees, since: Date.now(), isFixed: false });

/** A phone cooler of any type. */
export class PhoneCooler extends KeptAccessory<Memory> implements LeAccessory {
  readonly updates;
  readonly publications = () => import('./cooler_publications');
  refusesUpdate = false;
  /**
   * Set by command 11 0 and cleared when a transfer ends, so one permission serves one transfer.
   */
  private isPrepared = false;
  hasWeakCharger = false;
  private readings = 0;
  private timer?: ReturnType<typeof setTimeout>;
  /**
   * The restart follows whether or not there is an image, and also after one that does not fit.
   * Until then the link has 500 ms left.
   */
  private readonly transfer = new ImageReceiver((image) => {
    this.isPrepared = false;
    if (image) this.install(image);
    setTimeout(() => this.restart(RESTART_TIME), LAST_WORDS_TIME);
  });
  /** What it says to its makers. */
  readonly log = new Subject<number[]>();
  /**
   * Reads the log while the object is being built, so the log has to be declared above it.
   */
  readonly services: LeAccessory['services'] = {
    [SERVICE]: {
      [standardUuid('a001')]: { writeWithoutResponse: (frame) => this.receive(frame) },
      [standardUuid('a002')]: { notify: this.frames },
      [standardUuid('a003')]: { notify: this.log },
    },
    [IMAGE_SERVICE]: {
      [IMAGE]: { writeWithoutResponse: (packet) => this.receiveImage(packet) },
    },
  };

  constructor(
    private readonly type: CoolerType,
    address: string,
    texts: TextStore,
  ) {
    super(texts, { name: type.name, address, memory: factoryMemory(type) });
    this.updates = updatesOf(type);
    // Resumes a timer that the memory already holds. If its end has passed, the time left is 0 and
    // the cooler switches off right away.
    this.windTimer();
  }

  rows(): BenchRow[] {
    return [
      {
        label: 'Temperature',
        value: this.degrees,
        min: -20,
        max: 60,
        // A fixed temperature ignores fan and protection, until a change of either or the end of
        // the timer starts a new course.
        set: (degrees: number) =>
          this.memory.change({ warmth: { degrees, since: 0, isFixed: true } }),
      },
      switchRow('Refuse the update', this, 'refusesUpdate'),
      switchRow('Weak charger', this, 'hasWeakCharger'),
      {
        label: 'Firmware',
        value: this.memory.value.version,
        set: (version: string) => this.memory.change({ version }),
      },
      { label: 'Drop', press: () => this.restart() },
      ...Object.entries(this.describe()).map(([label, value]) => ({ label, value })),
    ];
  }

  /** What it does now, in words. */
  private describe() {
    const { fanMode, fanLevel, isProtected, light, isLit } = this.memory.value;
    const seconds = Math.ceil(this.timerLeft / 1000);
    // The light's bytes are effect, tail effect, tail speed (two bytes), speed (two bytes), number
    // of colours, then three bytes for each colour. Slot 1 is thus bytes 10 to 12, and 255, 128, 0
    // there reads FF8000.
    const [effect = 0, tailEffect = 0, , , , , count = 0] = light;
    const colour = (slot: number) =>
      light
        .slice(7 + 3 * slot, 10 + 3 * slot)
        .map((part) => part.toString(16).padStart(2, '0'))
        .join('')
        .toUpperCase();
    const colours = Array.from({ length: count > 12 ? 0 : count }, (_, slot) => colour(slot));
    // The tail's colour normally stands right after the main ones: with 2 colours in slots 0 and 1
    // it is slot 2. Effects 4 and 6 have a fixed slot for it.
    const tailSlot = { 4: 1, 6: 3 }[effect] ?? count;
    const lightText = (code: number, colours: string[], speed: number) =>
      code <= DARK
        ? 'off'
        : [`effect ${code}`, ...colours.filter(Boolean), `speed ${speed}`].join(', ');
    return {
      Fan: `${this.fan[0]} (mode ${fanMode}, level ${fanLevel})`,
      Protection: isProtected ? 'on' : 'off',
      Light: isLit ? lightText(effect, colours, lowFirstAt(light, 4)) : 'off',
      ...(this.type.hasTail && {
        Tail: lightText(tailEffect, [colour(tailSlot)], lowFirstAt(light, 2)),
      }),
      Timer: seconds ? `${Math.floor(seconds / 60)} min ${seconds % 60} s` : 'off',
      Transfer: this.transfer.course,
    };
  }

  /** What it does on each command, by group and operation, and the payload of its reply. */
  private readonly commands: Record<
    string,
    (value: number, payload: number[]) => number[] | undefined
  > = {
    '1 8': (value) => {
      this.memory.change({ isLit: value !== 0 });
      return [value];
    },
    '1 16': () => [Number(this.memory.value.isLit)],
    '1 24': () => this.memory.value.light,
    '1 32': (_, light) => {
      // A light of another length is neither stored nor answered.
      if (light.length !== this.type.light.length) return undefined;
      this.memory.change({ light });
      return [1];
    },
    '2 0': (fanMode) => {
      this.changeCooling({ fanMode });
      return [fanMode];
    },
    '2 16': () => [this.memory.value.fanMode],
    '4 48': () => utf8(this.memory.value.version),
    '5 0': (fanLevel) => {
      this.memory.change({ fanLevel });
      return [fanLevel];
    },
    '6 0': () => this.readTemperature(),
    '6 40': (value) => {
      // 250 only asks and changes nothing; 255 switches the protection on and other values switch
      // it off. The reply is read after the change.
      if (value !== ASK) this.changeCooling({ isProtected: value === ON });
      return [this.memory.value.isProtected ? ON : 0];
    },
    '8 0': (timerUnits) => {
      // The memory must change first, because winding the timer reads the new units and start from
      // it.
      this.memory.change({ timerUnits, timerStart: Date.now() });
      this.windTimer();
      return [timerUnits];
    },
    '8 8': () => {
      const { timerUnits, timerStart } = this.memory.value;
      // The time gone by since the start, not the time left; 0 when no timer is set.
      const seconds = timerUnits && Math.floor((Date.now() - timerStart) / 1000);
      return [0, timerUnits, ...lowFirst(seconds)];
    },
    '10 8': () => {
      for (const [label, text] of Object.entries(this.describe()))
        this.log.next(utf8(`${label}: ${text}`));
      this.log.next([5, 10, 8, 0, 0]);
      return undefined;
    },
    '11 0': () => {
      if (!this.wantsToBeAsked) return undefined;
      this.isPrepared = !this.refusesUpdate;
      this.transfer.course = this.isPrepared ? 'prepared' : 'refused';
      return [Number(this.isPrepared)];
    },
    '11 16': () => {
      const supply = lowFirst(this.hasWeakCharger ? WEAK_SUPPLY : HEALTHY_SUPPLY);
      return [0, ...supply, ...supply];
    },
  };

  receive(frame: Uint8Array) {
    // The first byte counts the whole frame, itself included, and a frame that disagrees is
    // dropped. The fourth byte is skipped, and a missing payload counts as 0. Asked with 5, 2, 16,
    // 0, 0 in fan mode 250, the cooler replies 5, 2, 16, 0, 250. Unknown commands get no reply.
    const [length, group = 0, operation = 0, , ...payload] = frame;
    if (length !== frame.length) return;
    const reply = this.commands[`${group} ${operation}`]?.(payload[0] ?? 0, payload);
    const command = [group, operation];
    if (reply) this.replies.give(command, [4 + reply.length, ...command, 0, ...reply]);
  }

  receiveImage(packet: Uint8Array) {
    // The objection is worked out afresh for each packet, so a switch on the bench can take effect
    // during a transfer.
    this.transfer.receive(packet, this.objection);
  }

  private get fan() {
    const { fanMode } = this.memory.value;
    return this.type.fanModes[fanMode] ?? [idleModes[fanMode] ?? 'unknown', IDLE_DEGREES];
  }

  private get degrees() {
    const { warmth, isProtected } = this.memory.value;
    if (warmth.isFixed) return warmth.degrees;
    const [, goal] = this.fan;
    // The share of the way still to go. From 28 degrees towards a goal of 8 it is 0.37 after 20 s,
    // which makes 15 degrees.
    const rest = Math.exp((warmth.since - Date.now()) / COOLING_TIME);
    const degrees = Math.round(goal + (warmth.degrees - goal) * rest);
    return isProtected ? Math.max(degrees, PROTECTED_DEGREES) : degrees;
  }

  private changeCooling(change: Partial<Memory>) {
    // Takes the present temperature under the old settings as the new start. Otherwise the old
    // start would be reckoned with the new goal, and the temperature would jump.
    this.memory.change({ warmth: warmthFrom(this.degrees), ...change });
  }

  private readTemperature() {
    const { degrees } = this;
    if (this.type.reading === 'millivolts') return [0, ...lowFirst(millivoltsAt(degrees))];
    this.readings++;
    if (this.readings % READINGS_TO_OWN === 0) this.frames.next(Uint8Array.of(132, 6, 1, degrees));
    // Negative degrees go out as a two's complement byte, -8 as 248.
    return [0, degrees & 0xff, 0, 0, 0];
  }

  /** Whether it takes an update only after it has been asked. */
  private get wantsToBeAsked() {
    const { asksAfter } = this.type;
    // Versions are compared as text, character by character, so CL60240312V0 comes after
    // CL60231105V0.
    return asksAfter !== undefined && this.memory.value.version > asksAfter;
  }

  /** Why it takes no image now. */
  private get objection() {
    if (this.refusesUpdate) return 'refused';
    return this.wantsToBeAsked && !this.isPrepared ? 'refused, as it was not asked' : undefined;
  }

  private get timerLeft() {
    const { timerUnits, timerStart } = this.memory.value;
    // The type says how many minutes a unit lasts: 2 units of 30 make 3,600,000 ms. Without a
    // timer the result is 0.
    return Math.max(0, timerStart + timerUnits * this.type.timerUnit * 60_000 - Date.now());
  }

  /** At its end the cooler switches itself off. Switched on again, it cools as before. */
  private windTimer() {
    // Drops the earlier timer first, or a replaced one would still switch the cooler off.
    clearTimeout(this.timer);
    if (!this.memory.value.timerUnits) return;
    this.timer = setTimeout(() => {
      // The fan mode stays as it was; only the warmth returns to the idle 28 degrees.
      this.memory.change({ timerUnits: 0, warmth: warmthFrom(IDLE_DEGREES) });
      this.near.next(false);
    }, this.timerLeft);
  }

  /** Images begin with a line that says for which cooler they are, and their version. */
  private install(image: Uint8Array) {
    const { target, second } = this.type;
    const wanted = this.memory.value.version.includes('V2') ? (second?.target ?? target) : target;
    const title = new TextDecoder().decode(image.subarray(0, 64));
    // The line must end within the first 64 bytes. Without a match the target is undefined, so the
    // image counts as made for another cooler and the version stays.
    const [, made, version] = title.match(/^(\S+) (\S+)\n/) ?? [];
    if (made === wanted) this.memory.change({ version });
    this.transfer.course = made === wanted ? `${version} installed` : 'not made for this cooler';
  }
}
