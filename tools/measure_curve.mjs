import { framesUnderFinger } from './finger_frames.mjs';

/** The frames while a finger bends a stick's curve. Begins on the sticks of a configuration. */
export async function measureCurve(browser, page, devtools, runs) {
  const grid = page.getByRole('img', { name: 'Left Stick Response curve' });
  await grid.scrollIntoViewIfNeeded();
  const { x, y, width, height } = await grid.boundingBox();
  const placeAt = (time) => ({
    x: x + width * (0.7 + 0.2 * Math.sin(time / 300)),
    y: y + height * (0.4 + 0.3 * Math.sin(time / 200)),
  });
  const times = [];
  while (times.length < runs) times.push(await framesUnderFinger(browser, page, devtools, placeAt));
  return times;
}
