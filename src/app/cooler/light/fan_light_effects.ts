import type { Color } from '../../kit/colors/color';
import { type MessageKey, S } from '../../text/s';

/** A place in an effect's list of speeds; `longlong` is none of them. */
export type LightEffectSpeedMode = 'fast' | 'normal' | 'low' | 'longlong';
/** How many colours the user chooses; with `def` the cooler takes its own. */
export type LightEffectColorCountMode = 'def' | 'one' | 'two' | 'three';

export interface LightEffectRow {
  name: MessageKey;
  /** The fastest first. */
  speeds: number[];
  /** The speed to begin with, where it isn't the middle or only one. */
  speed?: number;
}

export interface FanLightEffectRow extends LightEffectRow {
  /** The modes that the effect offers, in the order of the list, with the colours to begin with. */
  colors: Partial<Record<LightEffectColorCountMode, Color[]>>;
}

/** The effect of a light that is switched off. */
export const OFF = 1;

const RED = 0xff0000;
const GREEN = 0x00ff00;
const BLUE = 0x0000ff;
const MAGENTA = 0xff00ff;
const GOLD = 0xffd700;
export const WHITE = 0xffffff;
export const LIGHT_BLUE = 0x469dfc;

export const defaultColors: Record<LightEffectColorCountMode, Color[]> = {
  def: [],
  one: [RED],
  two: [RED, GREEN],
  three: [RED, GREEN, BLUE],
};

/** The fan light's effects by their codes; each kind of cooler breathes at speeds of its own. */
export const fanLightEffects = (breathe: number[]): Record<number, FanLightEffectRow> => ({
  2: { name: 'cooler_light_mode1', speeds: [900, 3600, 7200], colors: { def: [] } },
  3: { name: 'cooler_light_mode2', speeds: breathe, colors: { one: [0x4dff0c] } },
  4: { name: 'cooler_light_mode3', speeds: [200, 300, 400], colors: { one: [WHITE], def: [] } },
  5: { name: 'cooler_light_mode4', speeds: [1500, 2000, 2500], colors: { one: [WHITE] } },
  6: {
    name: 'cooler_light_mode5',
    speeds: [255],
    colors: { one: [LIGHT_BLUE], two: [RED, BLUE], three: [RED, GREEN, BLUE] },
  },
  7: {
    name: 'cooler_light_mode6',
    speeds: [300, 600, 1000],
    colors: { two: [MAGENTA, LIGHT_BLUE] },
  },
  8: {
    name: 'cooler_light_mode7',
    speeds: [600, 1000, 1500],
    colors: { two: [MAGENTA, LIGHT_BLUE] },
  },
  9: {
    name: 'cooler_light_mode8',
    speeds: [600, 1000, 1500],
    colors: { three: [GOLD, RED, BLUE] },
  },
  10: {
    name: 'cooler_light_mode9',
    speeds: [1500, 2000, 2500],
    colors: { two: [GOLD, RED], def: [] },
  },
  11: { name: 'cooler_light_mode10', speeds: [300], colors: { def: [] } },
  12: { name: 'cooler_light_mode11', speeds: [1000, 1500, 2000], colors: { def: [], one: [RED] } },
});

export const nameOf = (row?: LightEffectRow) => S[row?.name ?? 'lightEffectColorMode8'];

export const defaultSpeedOf = (row?: LightEffectRow) =>
  row?.speed ?? row?.speeds[1] ?? row?.speeds[0] ?? 0;

const steps: LightEffectSpeedMode[] = ['fast', 'normal', 'low'];

export const speedOf = (speeds: number[], step: LightEffectSpeedMode) =>
  speeds[steps.indexOf(step)] ?? 0;

export const speedModeOf = (speeds: number[], speed: number): LightEffectSpeedMode =>
  speeds.length === 1 ? 'fast' : (steps[speeds.indexOf(speed)] ?? 'longlong');
