/** Shows pictures side by side: node tools/draw/sheet.mjs OUT.png HEIGHT FILE… */
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { chromium } from '@playwright/test';
import { findChromium } from '../chromium.mjs';

const [out, height, ...files] = process.argv.slice(2);
const tiles = files
  .map(
    (file) =>
      `<figure><img style="max-height:${height}px;height:${height}px;max-width:500px;object-fit:contain" src="data:image/svg+xml;base64,${readFileSync(file).toString('base64')}"><figcaption>${basename(file, '.svg')}</figcaption></figure>`,
  )
  .join('');
const ground = (colour, text) =>
  `<section style="background:${colour};color:${text}">${tiles}</section>`;
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: 1400, height: 100 } });
await page.setContent(
  `<style>body{margin:0}section{display:flex;flex-wrap:wrap;gap:16px;padding:16px}figure{margin:0;text-align:center;font:10px sans-serif}figcaption{margin-top:4px}</style>${ground('#fff', '#000')}${ground('#181818', '#fff')}`,
);
await page.waitForTimeout(1500);
await page.screenshot({ path: out, fullPage: true });
await browser.close();
