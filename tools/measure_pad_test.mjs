import { framesWhile, WATCHED_MS } from './finger_frames.mjs';

/** The frames while both sticks of a pad go round, which it reports a hundred times a second. */
export async function measurePadTest(browser, page, devtools, runs) {
  await page.reload();
  const press = (name) => page.getByRole('button', { name, exact: true }).click();
  await press('Add');
  await page.getByRole('button', { name: /GP72/ }).click();
  await press('Connect Now');
  await press('Complete');
  await press('Button Test');
  const bench = page.getByRole('region', { name: 'VarnelKite GP72' }).locator('summary');
  const times = [];
  while (times.length < runs) {
    await press('Open the bench');
    await bench.click();
    await press('Circle both sticks');
    // Unfolded it works too, twice a second.
    await bench.click();
    await press('Close the bench');
    await page.waitForTimeout(300);
    const happens = () => page.waitForTimeout(WATCHED_MS);
    times.push(await framesWhile(browser, page, devtools, happens));
  }
  return times;
}
