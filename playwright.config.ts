import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

/** Another one lets two checkouts test side by side. */
const port = Number(process.env.KITE_PORT ?? 4173);
/** A server that runs already, such as `npm start`; without one the built app is served. */
const running = process.env.KITE_URL;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  reporter: 'line',
  // These only end what hangs. How long the app works is checked in the processor's own time.
  timeout: 300_000,
  expect: { timeout: 30_000 },
  use: {
    baseURL: running ?? `http://localhost:${port}`,
    actionTimeout: 60_000,
    viewport: { width: 1280, height: 900 },
    locale: 'en-US',
    // Without a graphics card, the browser's own drawing is the faster one.
    launchOptions: { executablePath: findChromium(), args: ['--disable-gpu'] },
    screenshot: 'only-on-failure',
  },
  webServer: running
    ? undefined
    : { command: `vite build && vite preview --port ${port} --strictPort`, port },
});
