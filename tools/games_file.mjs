import { readdirSync } from 'node:fs';

/** Has the app's own script run a statement on the file of the games. The page must be one of the app's. */
export async function runOnGames(page, sql, values = []) {
  const script = readdirSync('dist/assets').find((name) => /^sqlite_worker.*js$/.test(name));
  const { failure } = await page.evaluate(
    ([address, statement]) =>
      new Promise((resolve) => {
        const worker = new Worker(address, { type: 'module' });
        worker.onmessage = ({ data }) => {
          worker.terminate();
          resolve(data);
        };
        worker.postMessage([statement]);
      }),
    [`/assets/${script}`, { sql, values }],
  );
  if (failure) throw new Error(failure);
}
