import prefresh from '@prefresh/vite';
import { defaultClientConditions, type Plugin } from 'vite';
import { defineConfig } from 'vitest/config';

const isRelease = process.env.NODE_ENV !== 'development';

export default defineConfig({
  base: './',
  // A missing picture is missing, not the page.
  appType: 'mpa',
  publicDir: 'assets',
  plugins: [prefresh() as Promise<Plugin>],
  oxc: { jsx: { runtime: 'automatic', importSource: 'preact' } },
  // RxJS keeps its smaller, modern build behind this condition.
  resolve: { conditions: ['es2015', ...defaultClientConditions] },
  json: { namedExports: false },
  // It finds its WebAssembly beside itself.
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  build: {
    target: 'es2023',
    // Only the reader of the manuals is larger than usual, and it loads with them.
    chunkSizeWarningLimit: 1000,
    // What every start needs comes in one piece, not in one for each set of its later users.
    rolldownOptions: {
      // A release keeps no log, so it needn't carry the texts either.
      treeshake: { manualPureFunctions: isRelease ? ['Log.i', 'Log.d'] : [] },
      output: {
        // The first screen carries the names of all files, and nothing there is harder to compress.
        chunkFileNames: 'assets/[name]-[hash:7].js',
        assetFileNames: 'assets/[name]-[hash:6][extname]',
        codeSplitting: {
          groups: [
            // Apart from the app, whose style sheet would otherwise hold up the launch picture.
            { name: 'loader', test: /vite\/preload-helper/, priority: 1 },
            { name: 'app', test: /src\/main/ },
            { name: 'simulator', test: /simulator\/start/ },
          ],
        },
      },
    },
  },
  test: {
    include: ['{src,simulator,tools}/**/*.test.{ts,tsx}'],
    // The app's own time is the fake clock's; these only have to outlast a busy machine's loading.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
