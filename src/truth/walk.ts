import { concatMap, Subject, takeUntil } from 'rxjs';
import { vi } from 'vitest';
import type { Answers } from '../../simulator/accessories/answers';
import { createPhone } from '../../simulator/phone/create_phone';
import { pause } from '../../simulator/phone/pause';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { SpUtil } from '../app/kit/sp_util';
import { connectHost } from '../plugins/channel';

/** A number from 0 up to, but not including, the given one. */
export type Random = (end: number) => number;

/** An accessory beside the phone, and the app's model of it. */
export interface Pair {
  accessory: {
    inReach: { next(near: boolean): void };
    silent: boolean;
    answers: Answers['replace'];
    /** What it says. */
    frames: Subject<Uint8Array>;
  };
  /** It tells of a setting whenever it likes: an old answer in a wrong place would be news. */
  tellsUnasked?: boolean;
  /** The bits that tell nothing in what it says, by the places of their bytes. Others may set them. */
  idle?: Record<number, number>;
  /** The commands whose answers get disturbed. */
  commands: number[][];
  /** What a user, or someone at the accessory itself, can do. */
  acts: Record<string, (random: Random) => unknown>;
  /** What the app shows, and what the accessory holds, in the same words. */
  shown(): unknown;
  held(): unknown;
}

/** The same numbers for the same seed (the generator is called mulberry32). */
function randomFrom(seed: number): Random {
  let state = seed;
  return (end) => {
    state += 0x6d2b79f5;
    let bits = Math.imul(state ^ (state >>> 15), state | 1);
    bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
    return ((bits ^ (bits >>> 14)) >>> 0) % end;
  };
}

const STEPS = 20;
const HALF_CALM = 30_000;
/** So many writes may fail in a row of mishaps; an app that doesn't wait in between tries more. */
const MOST_IN_VAIN = 200;
/** So many an app may still need in the second half of the calm. */
const MOST_IN_PEACE = 30;
/** A frame that means nothing to any app. */
const ASIDE = Uint8Array.of(9, 9, 9);

/** Walks an accessory through a row of mishaps; answers what has happened and how it stands then. */
export async function walk(seed: number, start: (phone: SimulatedPhone) => Pair) {
  const random = randomFrom(seed);
  const one = <T>(things: T[]) => things[random(things.length)] as T;
  const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
  const phone = createPhone();
  let failsNext = false;
  let failsAll = false;
  /** Writes that have failed while none arrived. */
  let lost = 0;
  let written = 0;
  const end = new Subject<void>();
  // A real radio takes its time, and keeps the order.
  const airTime = randomFrom(~seed);
  // What it sets of its idle bits: nothing in half of the rows.
  const dialect = airTime(2) * airTime(256);
  const arrive = async (event: unknown) => {
    await pause(15 + airTime(35));
    if (!(event instanceof Uint8Array)) return event;
    return event.map((byte, place) => byte | (dialect & (idle[place] ?? 0)));
  };
  let sending = Promise.resolve();
  connectHost({
    events(channel) {
      // After the row, nobody hears of this phone any more.
      const events = phone.events(channel).pipe(takeUntil(end));
      return /notifications|read|command/.test(channel) ? events.pipe(concatMap(arrive)) : events;
    },
    answer: (channel, handler) => phone.answer(channel, handler),
    async invoke(channel, method, args) {
      if (!['write', 'sendCommand'].includes(method)) return phone.invoke(channel, method, args);
      written++;
      sending = sending.then(() => pause(8 + airTime(22)));
      await sending;
      if (!failsNext && !failsAll) return phone.invoke(channel, method, args);
      failsNext = false;
      if (failsAll) lost++;
      throw new Error('not sent');
    },
  });
  await SpUtil.getInstance();
  const { accessory, tellsUnasked, idle = {}, commands, acts, shown, held } = start(phone);
  let isChatty = false;
  accessory.frames.subscribe((frame) => {
    if (isChatty && frame !== ASIDE) setTimeout(() => accessory.frames.next(ASIDE), airTime(100));
  });
  /** The first answer to each command, to be given in a wrong place. */
  const past = new Map<number[], Uint8Array>();
  for (const command of tellsUnasked ? [] : commands) {
    const keep = (own: Uint8Array) => {
      past.set(command, own);
      return [own];
    };
    accessory.answers(command, keep);
  }
  await pass(random(8000));
  // The fake clock doesn't wait for what loads with a connection.
  await vi.dynamicImportSettled();

  const disturbances: Record<string, (own: Uint8Array, foreign: Uint8Array) => Uint8Array[]> = {
    silence: () => [],
    'an answer cut off': (own) => [own.subarray(0, random(own.length))],
    'an answer in two pieces': (own) => [own.subarray(0, 6), own.subarray(6)],
    'a foreign answer first': (own, foreign) => [foreign, own],
    'a foreign answer instead': (_, foreign) => [foreign],
  };
  const steps: Record<string, () => unknown> = {
    ...Object.fromEntries(Object.entries(acts).map(([name, act]) => [name, () => act(random)])),
    'a disturbed answer'() {
      const kind = one(Object.keys(disturbances));
      const late = random(2) * random(15_000);
      let isOver = false;
      for (const command of commands) {
        const disturb = (own: Uint8Array) => {
          const others = [...past].filter(([other]) => other !== command);
          if (isOver) return [own];
          isOver = true;
          const foreign = others.length ? one(others)[1] : ASIDE;
          return disturbances[kind]?.(own, foreign) ?? [];
        };
        accessory.answers(command, disturb, { late });
      }
      return `${kind}, ${late} ms late`;
    },
    'says something of its own beside all else, or no more'() {
      isChatty = !isChatty;
    },
    'a write fails'() {
      failsNext = true;
    },
    'no write arrives for a while'() {
      failsAll = true;
      setTimeout(() => {
        failsAll = false;
      }, random(15_000));
    },
    'silent for a while'() {
      accessory.silent = true;
      setTimeout(() => {
        accessory.silent = false;
      }, random(15_000));
    },
    'Bluetooth off for a while'() {
      phone.change({ bluetooth: false });
      setTimeout(() => phone.change({ bluetooth: true }), random(8000));
    },
    'away for a while'() {
      accessory.inReach.next(false);
      setTimeout(() => accessory.inReach.next(true), random(8000));
    },
  };
  const log: string[] = [];
  for (let step = 0; step < STEPS; step++) {
    const name = one(Object.keys(steps));
    const detail = steps[name]?.() ?? '';
    const pause = one([0, 5, 50, 150, 500, 3000, 11_000]);
    log.push(`${name} ${typeof detail === 'string' ? detail : ''}, then ${pause} ms`);
    await pass(pause);
  }

  for (const command of commands) accessory.answers(command, (own) => [own], { times: 0 });
  failsNext = false;
  await pass(HALF_CALM);
  written = 0;
  await pass(HALF_CALM);
  const isHasty = lost > MOST_IN_VAIN || written > MOST_IN_PEACE;
  const row = { log, shown: isHasty ? 'haste' : shown(), held: held() };
  end.next();
  return row;
}
