// Prints the figures that tell whether the app is still fast. Runs on the built app in dist/.
import { gzipSync } from 'node:zlib';
import { chromium } from '@playwright/test';
import { createServer, preview } from 'vite';
import { findChromium } from './chromium.mjs';
import { measureArticle } from './measure_article.mjs';
import { measureCurve } from './measure_curve.mjs';
import { measureDrag } from './measure_drag.mjs';
import { measureGames } from './measure_games.mjs';
import { measurePadTest } from './measure_pad_test.mjs';
import { measureRecord } from './measure_record.mjs';
import { measureWheel } from './measure_wheel.mjs';

const RUNS = 7;
const START_UP_WAIT = 1000;
const round = (value, digits = 0) => Number(value.toFixed(digits));
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** What a measurement answers that works on the app's sources, without a browser. */
async function onSources(path, measure) {
  const vite = await createServer({
    mode: 'test', // where the app keeps no log
    cacheDir: 'node_modules/.vite/bench',
    logLevel: 'warn',
    server: { middlewareMode: true },
    appType: 'custom',
  });
  try {
    return await measure(await vite.ssrLoadModule(path));
  } finally {
    await vite.close();
  }
}

/** Frames of the EK38 earbuds that their link reads and stores in a second. */
const framesPerSecond = () =>
  onSources('/tools/measure_frames.ts', ({ measureFrames }) =>
    median(Array.from({ length: RUNS }, measureFrames)),
  );

const transferEfficiency = () =>
  onSources('/tools/measure_transfer.ts', ({ measureTransfer }) => measureTransfer());

/** From the start of a game with 40 buttons to the first frame that the gamepad gets. */
const layoutToFrames = () =>
  onSources('/tools/measure_layout.ts', async ({ measureLayout }) => median(await measureLayout()));

async function inTheApp(address) {
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-gpu'],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 }, locale: 'en-US' });
    const press = (name) => page.getByRole('button', { name, exact: true }).click();
    await page.goto(address);
    await press('Allow');
    await press('Allow');
    await page.getByRole('checkbox').check();
    await press('Agree');
    await page.getByRole('button', { name: 'Add' }).waitFor();

    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    const starts = [];
    const firstPaints = [];
    let firstScreenScripts = [];
    for (let run = 0; run < RUNS; run++) {
      await page.reload({ waitUntil: 'commit' });
      const usable = await page.waitForFunction(firstScreen);
      const { time, firstPaint, scripts } = await usable.jsonValue();
      starts.push(time - START_UP_WAIT);
      firstPaints.push(firstPaint);
      firstScreenScripts = scripts;
    }
    const sizes = await Promise.all(firstScreenScripts.map(compressedSize));
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await devtools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await devtools.send('Runtime.getHeapUsage');

    // Until the earbuds are read, what is sent to them waits.
    await page.locator('article button[aria-pressed="true"]').first().waitFor();
    const taps = [];
    for (let run = 0; run < RUNS * 3; run++) {
      const name = run % 2 ? 'Music mode' : 'Game mode';
      await page.waitForTimeout(300);
      taps.push(await page.evaluate(tapToFrame, name));
    }
    return {
      firstScreenScriptKb: round(sizes.reduce((sum, size) => sum + size) / 1000, 1),
      firstPaintMs: round(median(firstPaints)),
      firstScreenMs: round(median(starts)),
      heapMb: round(usedSize / 1e6, 1),
      tapToFrameMs: round(median(taps), 2),
      wheelFrameMs: round(median(await measureWheel(browser, page, devtools, RUNS)), 1),
      articleFrameMs: round(median(await measureArticle(browser, page, devtools, RUNS)), 1),
      gameListMs: round(median(await measureGames(page, devtools, address, RUNS))),
      dragFrameMs: round(median(await measureDrag(browser, page, devtools, RUNS)), 1),
      padTestFrameMs: round(median(await measurePadTest(browser, page, devtools, RUNS)), 1),
      recordMs: round(median(await measureRecord(page, RUNS)), 1),
      curveFrameMs: round(median(await measureCurve(browser, page, devtools, RUNS)), 1),
    };
  } finally {
    await browser.close();
  }
}

/** In the page: when the equipment tab can be used, what it took, and when the launch picture came. */
function firstScreen() {
  if (!document.querySelector('button[aria-label="Add"]')) return undefined;
  const addresses = performance.getEntriesByType('resource').map(({ name }) => name);
  return {
    time: performance.now(),
    firstPaint: performance.getEntriesByName('first-contentful-paint')[0].startTime,
    scripts: addresses.filter((name) => name.endsWith('.js')),
  };
}

const compressedSize = async (address) =>
  gzipSync(await (await fetch(address)).arrayBuffer()).length;

/** In the page: taps a button and waits until the simulated phone marks a frame to the earbuds. */
async function tapToFrame(name) {
  const button = [...document.querySelectorAll('button')].find((one) => one.textContent === name);
  performance.clearMarks('frame');
  const start = performance.now();
  button.click();
  while (!performance.getEntriesByName('frame').length) {
    if (performance.now() - start > 1000) throw new Error(`${name} sent no frame`);
    await new Promise((next) => setTimeout(next));
  }
  return performance.getEntriesByName('frame')[0].startTime - start;
}

const server = await preview({ preview: { port: 4174 }, logLevel: 'warn' });
const figures = {
  ...(await inTheApp(server.resolvedUrls.local[0])),
  layoutToFramesMs: round(await layoutToFrames(), 2),
  framesPerSecond: round(await framesPerSecond()),
  transferEfficiency: round(await transferEfficiency(), 3),
};
await server.close();
if (process.argv.includes('--json')) console.log(JSON.stringify(figures));
else console.table(figures);
