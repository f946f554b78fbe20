import { readdirSync } from 'node:fs';
import { expect, type Page, test } from '@playwright/test';

/** The script that has the file of the games, as the app starts it. */
const script = () =>
  process.env.KITE_URL
    ? '/src/app/stored_games/database/sqlite_worker.ts'
    : `/assets/${readdirSync('dist/assets').find((name) => /^sqlite_worker.*js$/.test(name))}`;

/** Opens a page that has the file too. It answers with the rows of each statement. */
async function open(page: Page) {
  await page.goto('/favicon.svg');
  const worker = await page.evaluateHandle(
    (address) => new Worker(address, { type: 'module' }),
    script(),
  );
  return (sql: string) =>
    worker.evaluate(
      (worker, sql) =>
        new Promise<unknown>((resolve) => {
          worker.addEventListener(
            'message',
            ({ data }) => resolve(data.outcomes?.[0].rows ?? data),
            {
              once: true,
            },
          );
          worker.postMessage([{ sql }]);
        }),
      sql,
    );
}

test('two pages share the file of the games, and one that dies while it writes damages nothing', async ({
  context,
}) => {
  const dying = await context.newPage();
  const [first, second] = await Promise.all([open(dying), open(await context.newPage())]);
  const add = (name: string, count: number) =>
    `with recursive n(i) as (select 1 union all select i + 1 from n where i < ${count})
    insert into gamelist (bundlename, appname, appid, appicon, appflag)
    select '${name}', hex(randomblob(500)), '0', '', 0 from n`;
  const games = 'select count(*) as games from gamelist';

  for (let i = 0; i < 5; i++) await Promise.all([first(add('first', 1)), second(add('second', 1))]);
  expect(await first(games)).toEqual([{ games: 10 }]);

  const writing = first(add('unfinished', 1_000_000)).catch(() => 'died');
  await dying.waitForTimeout(1000);
  await dying.close();
  expect(await writing).toBe('died');
  expect(await second(games)).toEqual([{ games: 10 }]);
  expect(await second('pragma integrity_check')).toEqual([{ integrity_check: 'ok' }]);
});
