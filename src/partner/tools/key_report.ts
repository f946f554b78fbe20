import {
  animationFrameScheduler,
  auditTime,
  distinctUntilChanged,
  filter,
  map,
  type Observable,
  scan,
} from 'rxjs';

/** What a pad in its test mode says of its keys, about a hundred times a second. */
export interface KeyReport {
  /** A bit for each key's id. */
  keys: number;
  /** How far each trigger is pulled, up to 255. */
  triggers: { left: number; right: number };
  /** The signed 16-bit axes: x and y of the left stick, then of the right one. */
  sticks: [number, number, number, number];
}

const LENGTH = 18;
/** Sticks tremble by themselves: a hundredth of their way is no movement. */
const TREMOR = 327.68;

export const released: KeyReport = {
  keys: 0,
  triggers: { left: 0, right: 0 },
  sticks: [0, 0, 0, 0],
};

/** Answers nothing for whatever else the pad says. */
export function readKeyReport(bytes: Uint8Array): KeyReport | undefined {
  if (bytes[1] !== LENGTH || bytes.length < LENGTH - 1) return undefined;
  const view = new DataView(bytes.buffer, bytes.byteOffset);
  const axis = (place: number) => view.getInt16(place);
  return {
    keys: view.getUint32(3),
    triggers: { left: view.getUint8(15), right: view.getUint8(16) },
    sticks: [axis(7), axis(9), axis(11), axis(13)],
  };
}

/** What is shown next: the same object as long as nothing has changed that can be seen. */
export function follow(shown: KeyReport, latest: KeyReport): KeyReport {
  const { keys, triggers, sticks } = shown;
  const areKeysSame =
    latest.keys === keys &&
    latest.triggers.left === triggers.left &&
    latest.triggers.right === triggers.right;
  const areSticksSame = latest.sticks.every(
    (axis, index) => Math.abs(axis - (sticks[index] as number)) <= TREMOR,
  );
  if (areKeysSame && areSticksSame) return shown;
  return { ...(areKeysSame ? shown : latest), sticks: areSticksSame ? sticks : latest.sticks };
}

/** What a page shows of a pad's reports, at most once a frame. */
export const shownReports = (told: Observable<Uint8Array>) =>
  told.pipe(
    map(readKeyReport),
    filter((report) => report !== undefined),
    auditTime(0, animationFrameScheduler),
    scan(follow, released),
    distinctUntilChanged(),
  );
