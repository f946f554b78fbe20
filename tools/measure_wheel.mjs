const CIRCLE_MS = 2000;

/**
 * The milliseconds that the main thread works on a frame while a finger circles the colour wheel of
 * a cooler's light: what 19 of 20 frames stay below, for each of so many runs. The longest one of
 * all is the machine's noise. Begins on the equipment tab.
 */
export async function measureWheel(browser, page, devtools, runs) {
  await openWheel(page);
  const wheel = await page.getByRole('slider', { name: 'Color selection' }).boundingBox();
  const touch = (type, turn) => {
    const x = wheel.x + wheel.width * (0.5 + 0.4 * Math.cos(turn));
    const y = wheel.y + wheel.height * (0.5 + 0.4 * Math.sin(turn));
    return devtools.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y }] });
  };

  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await touch('touchStart', 0);
  const times = [];
  while (times.length < runs) {
    await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline'] });
    const moves = [];
    const start = performance.now();
    for (let time = 0; time < CIRCLE_MS; time = performance.now() - start) {
      moves.push(touch('touchMove', time / 300));
      await page.waitForTimeout(8);
    }
    await Promise.all(moves);
    const { traceEvents } = JSON.parse(await browser.stopTracing());
    const works = frames(traceEvents).sort((a, b) => a - b);
    times.push(works[Math.floor(works.length * 0.95)]);
  }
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

/** What the page's main thread worked from each frame's end to the next one's, in milliseconds. */
function frames(events) {
  const { pid, tid } = events.find(({ args }) => args?.name === 'CrRendererMain');
  const own = events
    .filter((event) => event.pid === pid && event.tid === tid)
    .sort((a, b) => a.ts - b.ts);
  const ends = own.filter(({ name }) => name === 'Commit').map(({ ts }) => ts);
  const works = ends.map(() => 0);
  for (const { name, ts, dur, tdur } of own) {
    const frame = ends.findIndex((end) => ts <= end);
    if (name === 'RunTask' && frame > 0 && dur) works[frame] += tdur / 1000;
  }
  return works;
}
