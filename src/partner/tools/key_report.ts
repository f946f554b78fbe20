import { animationFrameScheduler, auditTime, filter, map, type Observable, scan } from 'rxjs';

type Sides<Value> = Record<'left' | 'right', Value>;
type Place = Record<'x' | 'y', number>;

/** What a pad in its test mode says of its keys, about a hundred times a second. */
export interface KeyReport {
  /** A bit for each key's id. */
  keys: number;
  /** How far they are pulled, up to 255. */
  triggers: Sides<number>;
  /** Signed 16-bit numbers; up is positive. */
  sticks: Sides<Place>;
}

const LENGTH = 18;
/** Sticks tremble by themselves: a hundredth of their way is no movement. */
const TREMOR = 327.68;

export const released: KeyReport = {
  keys: 0,
  triggers: { left: 0, right: 0 },
  sticks: { left: { x: 0, y: 0 }, right: { x: 0, y: 0 } },
};

const isReport = (bytes: Uint8Array) => bytes[1] === LENGTH && bytes.length >= LENGTH - 1;

function readKeyReport(bytes: Uint8Array): KeyReport {
  const view = new DataView(bytes.buffer, bytes.byteOffset);
  const stickAt = (place: number) => ({ x: view.getInt16(place), y: view.getInt16(place + 2) });
  return {
    keys: view.getUint32(3),
    triggers: { left: view.getUint8(15), right: view.getUint8(16) },
    sticks: { left: stickAt(7), right: stickAt(11) },
  };
}

const isFar = (from: Place, to: Place) =>
  Math.abs(from.x - to.x) > TREMOR || Math.abs(from.y - to.y) > TREMOR;

/** What is shown next. */
export function follow({ sticks }: KeyReport, latest: KeyReport): KeyReport {
  const { left, right } = latest.sticks;
  const haveMoved = isFar(sticks.left, left) || isFar(sticks.right, right);
  return haveMoved ? latest : { ...latest, sticks };
}

/** What a page shows of a pad's reports, at most once a frame. */
export const shownReports = (told: Observable<Uint8Array>) =>
  told.pipe(
    filter(isReport),
    auditTime(0, animationFrameScheduler),
    map(readKeyReport),
    scan(follow, released),
  );
