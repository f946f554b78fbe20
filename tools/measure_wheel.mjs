import { framesUnderFinger } from './finger_frames.mjs';

/** The frames while a finger circles the colour wheel of a cooler's light. Begins on the equipment tab. */
export async function measureWheel(browser, page, devtools, runs) {
  await openWheel(page);
  const wheel = await page.getByRole('slider', { name: 'Color selection' }).boundingBox();
  const placeAt = (time) => ({
    x: wheel.x + wheel.width * (0.5 + 0.4 * Math.cos(time / 300)),
    y: wheel.y + wheel.height * (0.5 + 0.4 * Math.sin(time / 300)),
  });
  const times = [];
  while (times.length < runs) times.push(await framesUnderFinger(browser, page, devtools, placeAt));
  return times;
}

async function openWheel(page) {
  const press = (name) => page.getByRole('button', { name }).click();
  await press('Add');
  await press('Gripfrost 4Pro');
  await press('Connect Now');
  await press('Finish');
  await press('Lighting settings');
  await press('Lighting mode');
  await press('Breathe');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
}
