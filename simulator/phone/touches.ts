import { pause } from './pause';
import type { SimulatedPhone } from './simulated_phone';

/**
 * Shares of the screen's long and short side, from the top left corner of a phone that has been
 * turned by 90 degrees to the left.
 */
export type Point = readonly [x: number, y: number];

/** What one finger does on the screen, or an accessory in its place. */
export interface Touch {
  /** Each key of an accessory is a finger of its own. */
  finger: string;
  point: Point;
  isDown: boolean;
}

const REST = 80;

/** Sets a finger down on the first point, slides it over the others and takes it off at the last. */
export async function touch(phone: SimulatedPhone, finger: string, points: Point[], rest = REST) {
  for (const [index, point] of points.entries()) {
    phone.touches.next({ finger, point, isDown: true });
    await pause(rest);
    if (index === points.length - 1) phone.touches.next({ finger, point, isDown: false });
  }
}
