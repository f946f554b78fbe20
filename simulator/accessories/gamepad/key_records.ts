import type { Point } from '../../phone/touches';
import { lowFirstAt } from '../two_bytes';

const signedAt = (bytes: number[], at: number) => (lowFirstAt(bytes, at) << 16) >> 16;

/** The points that begin at a byte. */
const pointsIn = (bytes: number[], at = 0): Point[] =>
  Array.from({ length: Math.floor((bytes.length - at) / 4) }, (_, index) => [
    signedAt(bytes, at + 4 * index),
    signedAt(bytes, at + 4 * index + 2),
  ]);

/** What a finger does: it touches the first point, and slides over the others. */
export interface Way {
  points: Point[];
  /** Milliseconds on each point, where it isn't short. */
  rest?: number;
}

interface Kind {
  describe(data: number[], points: string): string;
  /** The byte at which its points begin. */
  from?: number;
  /** Its points are plain ones in every mode. */
  isPlain?: true;
  ways?(points: Point[], data: number[], screen: Point): Way[];
}

const HOLD_TIME = 1000;
const PUSH_TIME = 300;
const REPEATED_TAPS = 5;
const MACRO_UNIT = 15;
/** A share of the screen's width. */
const VIEW_STEP = 0.03;

const tap = (points: Point[]) => points.map((point) => ({ points: [point] }));

/** What a key does, by the type of the record. */
const kinds: Record<number, Kind> = {
  0: { describe: () => 'nothing' },
  1: { describe: (_, points) => `tap ${points}`, ways: tap },
  2: {
    describe: (data, points) => `tap ${points} again and again, interval ${lowFirstAt(data, 0)}`,
    from: 2,
    ways: (points) => Array(REPEATED_TAPS).fill(points).flatMap(tap),
  },
  3: {
    describe: (_, points) => `press ${points}`,
    ways: (points) => [{ points, rest: HOLD_TIME }],
  },
  4: {
    describe: (_, points) => `press and release ${points}`,
    isPlain: true,
    ways: (points) => [{ points }],
  },
  5: {
    describe: (data, points) => `macro of ${data[0]}, delay ${lowFirstAt(data, 1)}: ${points}`,
    from: 3,
    isPlain: true,
    ways: (points, data) =>
      points.map((point) => ({ points: [point], rest: lowFirstAt(data, 1) * MACRO_UNIT })),
  },
  6: {
    describe: ([sensitivity, direction]) =>
      `turn the view, sensitivity ${sensitivity}, direction ${direction}`,
    ways: (_, [sensitivity = 1], [width, height]) => {
      const turn = sensitivity * VIEW_STEP;
      return [{ points: [0.5, 0.5 + turn].map((x) => [x * width, height / 2]) }];
    },
  },
  7: { describe: (_, points) => `touch event ${points}`, ways: tap },
};

/** The records of a key, each with its kind. */
function recordsIn(bytes: number[]): { type: number; data: number[]; kind?: Kind }[] {
  const [length, type = 0, ...rest] = bytes;
  if (!length) return [];
  const data = rest.slice(0, length - 1);
  return [{ type, data, kind: kinds[type] }, ...recordsIn(bytes.slice(length + 1))];
}

/** Says in words what the records of a key make it do. */
export const describeKey = (records: number[]) =>
  recordsIn(records)
    .map(({ type, data, kind }) =>
      kind ? kind.describe(data, pointsIn(data, kind.from).join(' ')) : `unknown record ${type}`,
    )
    .join('; ');

/** What the records of a key make it do on a screen, one way of the finger after the other. */
export const waysOf = (records: number[], screen: Point, placeOf: (point: Point) => Point) =>
  recordsIn(records).flatMap(({ data, kind }) => {
    const points = pointsIn(data, kind?.from);
    return kind?.ways?.(kind.isPlain ? points : points.map(placeOf), data, screen) ?? [];
  });

/** What the stick does on the screen when it is pushed. */
export function wayOfStick(
  stick: number[],
  [right, down]: Point,
  placeOf: (point: Point) => Point,
  reachOf: (told: number) => number,
): Way[] {
  const [centre] = pointsIn(stick).map(placeOf);
  if (!centre) return [];
  const reach = reachOf(signedAt(stick, 4));
  const edge: Point = [centre[0] + right * reach, centre[1] + down * reach];
  return [{ points: [centre, edge], rest: PUSH_TIME }];
}
