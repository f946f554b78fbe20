import { framesUnderFinger } from './finger_frames.mjs';

/** In pixels a millisecond. */
const SPEED = 1.5;

/** The frames while a finger scrolls through an article of 200 kB. */
export async function measureArticle(browser, page, devtools, runs) {
  await page.reload();
  await page.getByRole('button', { name: 'Add' }).waitFor();
  await page.getByRole('button', { name: 'Open the bench' }).click();
  await page.getByRole('button', { name: 'newsCategoryPage', exact: true }).click();
  await page.getByRole('button', { name: /^A year of updates/ }).click();
  await page.getByRole('heading', { name: 'Day 1', exact: true }).waitFor();
  await page.waitForTimeout(1000);
  const times = [];
  while (times.length < runs) {
    const placeAt = (time) => ({ x: 200, y: 700 - time * SPEED });
    times.push(await framesUnderFinger(browser, page, devtools, placeAt));
  }
  return times;
}
