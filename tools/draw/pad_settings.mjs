/** What stands on the pages that set a partner pad's triggers and its motion. */
import { STILL } from './badges.mjs';
import { gamepad } from './pads.mjs';
import { at, FINISH, mirrored, picture, round, solid } from './svg.mjs';

const trigger = (place) =>
  picture(80, 80, () =>
    place(
      40,
      40,
      1,
      `<path d="${round(0, 0, 38)}" fill="#f6f6f6"/>${solid('M-22 26V4Q-22-10-8-10H2Q16-10 20 4L27 26Z', FINISH.black)}`,
    ),
  );

/** The pad turns to and fro about one of its axes. */
const turning = (steps) =>
  picture(
    200,
    200,
    () =>
      `<style>.t{animation:turn 3s ease-in-out 6.5 alternate forwards}@keyframes turn{${steps}}${STILL}</style>${at(100, 96, 1, `<g class="t">${at(-70, -74, 0.7, gamepad('white'))}</g>`)}`,
  );

export const images = {
  left_stick: trigger(at),
  right_stick: trigger(mirrored),
  y_axis: turning('from{transform:skewY(-9deg)scaleX(.72)}to{transform:skewY(9deg)scaleX(.72)}'),
  z_axis: turning('from{transform:rotate(-22deg)}to{transform:rotate(22deg)}'),
};
