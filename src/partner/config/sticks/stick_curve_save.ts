import { SpUtil } from '../../../app/kit/sp_util';
import { S } from '../../../app/text/partner_s';
import type { Curve, Point } from './curve_grid';

/** What a stick's curve was made of. The record has no more than its two points. */
export interface StickCurveSave {
  /** Counts through `curveTypes`. */
  type: number;
  custom: Curve;
  /** One for each type, from 0 to 10. */
  offsets: number[];
}

interface CurveType {
  name: () => string;
  /** The second point of the curve that it is compared with. */
  base: Point;
  /** By how much an offset lifts that point. */
  step: number;
}

const FIRST: Point = [30, 30];
export const straight: Curve = [FIRST, [70, 70]];
export const CUSTOM = 0;
export const MOST_OFFSET = 10;

export const curveTypes: CurveType[] = [
  { name: () => S.custom, base: straight[1], step: 0 },
  { name: () => S.prismo_newconfig_stick_curve_delay, base: [70, 40], step: -2 },
  { name: () => S.prismo_newconfig_stick_curve_performance, base: [70, 90], step: 2 },
  { name: () => S.prismo_newconfig_stick_curve_instant, base: [30, 50], step: 2 },
];

/** The curve that was chosen, and the usual one of its type to compare it with. */
export function curvesOf({ type, custom, offsets }: StickCurveSave) {
  const { base, step } = curveTypes[type] as CurveType;
  const [x, y] = base;
  const lift = step * ((offsets[type] ?? 0) - MOST_OFFSET / 2);
  const curve: Curve = type === CUSTOM ? custom : [FIRST, [x, y + lift]];
  return { curve, base: [FIRST, base] as const };
}

export const sides = ['left', 'right'] as const;
type Side = (typeof sides)[number];
/** Stands for the profile that is being edited, until that is saved. */
export const EDITED = -1;
const keyOf = (side: Side, profileId = EDITED) => `${side}Curve_${profileId}`;

/** A custom curve is always the one that the record has. */
export function readCurve(side: Side, custom: Curve): StickCurveSave {
  const text = SpUtil.getString(keyOf(side));
  const [type = 0, , , , , ...offsets] = text.match(/\d+/g)?.map(Number) ?? [];
  const isSound =
    type < curveTypes.length && offsets.length === 3 && offsets.every((one) => one <= MOST_OFFSET);
  return isSound
    ? { type, custom, offsets: [0, ...offsets] }
    : { type: CUSTOM, custom, offsets: [0, 0, 0, 0] };
}

export function keepCurve(side: Side, save: StickCurveSave) {
  const { type, custom, offsets } = save;
  const numbers = [type, ...custom.flat(), ...offsets.slice(1)];
  void SpUtil.putString(keyOf(side), JSON.stringify(numbers));
}

/** Gives one profile the curves of another, if that has any. */
export function copyCurves(from: number, to: number) {
  for (const side of sides) {
    const curve = SpUtil.getString(keyOf(side, from));
    if (curve) void SpUtil.putString(keyOf(side, to), curve);
  }
}

/** Forgets what the user tried out. */
export function forgetCurves() {
  for (const side of sides) void SpUtil.remove(keyOf(side));
}
