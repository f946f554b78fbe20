export const WATCHED_MS = 2000;

/**
 * The milliseconds that the page's main thread works on a frame while something happens and the
 * processor is slowed four times: what 19 of 20 frames stay below. The longest one of all is the
 * machine's noise.
 */
export async function framesWhile(browser, page, devtools, happens) {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline'] });
  await happens();
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const works = frames(traceEvents).sort((a, b) => a - b);
  return works[Math.floor(works.length * 0.95)];
}

/** `framesWhile` a finger moves. `placeAt` says where it is after so many milliseconds. */
export async function framesUnderFinger(browser, page, devtools, placeAt) {
  const touch = (type, ...touchPoints) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', placeAt(0));
  const work = await framesWhile(browser, page, devtools, async () => {
    const moves = [];
    const start = performance.now();
    for (let time = 0; time < WATCHED_MS; time = performance.now() - start) {
      moves.push(touch('touchMove', placeAt(time)));
      await page.waitForTimeout(8);
    }
    await Promise.all(moves);
  });
  await touch('touchEnd');
  return work;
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
