import { readdirSync } from 'node:fs';
import type { BrowserContext, Page } from '@playwright/test';
import { expect, test } from './kite';

/** The script that has the file of the games, as the app starts it. */
const script = () =>
  process.env.KITE_URL
    ? '/src/app/stored_games/database/sqlite_worker.ts'
    : `/assets/${readdirSync('dist/assets').find((name) => /^sqlite_worker.*js$/.test(name))}`;

/** Lets the app begin the script with something of the test's own. */
const beginWith = (context: BrowserContext, words: string) =>
  context.route(/sqlite_worker/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${words};${await response.text()}` });
  });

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

const add = (name: string, count: number) =>
  `with recursive n(i) as (select 1 union all select i + 1 from n where i < ${count})
  insert into gamelist (bundlename, appname, appid, appicon, appflag)
  select '${name}', hex(randomblob(500)), '0', '', 0 from n`;
const games = 'select count(*) as games from gamelist';

test('two pages share the file of the games, and one that dies while it writes damages nothing', async ({
  context,
}) => {
  const dying = await context.newPage();
  const [first, second] = await Promise.all([open(dying), open(await context.newPage())]);
  for (let i = 0; i < 5; i++) await Promise.all([first(add('first', 1)), second(add('second', 1))]);
  expect(await first(games)).toEqual([{ games: 10 }]);

  const writing = first(add('unfinished', 1_000_000)).catch(() => 'died');
  await dying.waitForTimeout(1000);
  await dying.close();
  expect(await writing).toBe('died');
  expect(await second(games)).toEqual([{ games: 10 }]);
  expect(await second('pragma integrity_check')).toEqual([{ integrity_check: 'ok' }]);
});

/** Writes over a page in the middle of the file, which SQLite's pool keeps behind a page of its own. */
async function damage() {
  const PAGE = 4096;
  const root = await navigator.storage.getDirectory();
  const folder = await (await root.getDirectoryHandle('.games')).getDirectoryHandle('.opaque');
  for await (const file of folder.values()) {
    const handle = file as FileSystemFileHandle;
    const { size } = await handle.getFile();
    if (size < 50 * PAGE) continue;
    const writing = await handle.createWritable({ keepExistingData: true });
    await writing.write({
      type: 'write',
      position: 40 * PAGE,
      data: new Uint8Array(PAGE).fill(255),
    });
    await writing.close();
  }
}

/** Comes to a standstill after so many pieces that were written to files. */
const standStill = (pieces: number) => `{
  const files = FileSystemSyncAccessHandle.prototype, { write } = files;
  let left = ${pieces};
  files.write = function (...piece) {
    if (left-- === 0) for (postMessage('stands still'); ; );
    return write.apply(this, piece);
  };
}`;

test('a damaged page of the file costs no more than what stood on it, though the app ends while that is mended', async ({
  context,
}) => {
  const page = await context.newPage();
  const first = await open(page);
  await first(add('game', 300));
  await page.close();
  const after = await context.newPage();
  await after.goto('/favicon.svg');
  await after.evaluate(damage);
  for (const pieces of [0, 20, 200]) {
    await beginWith(context, standStill(pieces));
    const ending = await context.newPage();
    expect(await (await open(ending))(games)).toBe('stands still');
    await ending.close();
    await context.unrouteAll();
  }
  const again = await open(after);
  const [{ games: left }] = (await again(games)) as [{ games: number }];
  expect(left).toBeGreaterThan(270);
  expect(left).toBeLessThan(300);
  await again(add('later', 5));
  expect(await again(games)).toEqual([{ games: left + 5 }]);
});

test('games are there also where the browser keeps no files', async ({ context, page }) => {
  await beginWith(
    context,
    'navigator.storage.getDirectory = () => Promise.reject(new Error("private"))',
  );
  const run = await open(page);
  await run(add('game', 3));
  expect(await run(games)).toEqual([{ games: 3 }]);
});

test('games can be kept also after an app that ended while it first made room for them', async ({
  page,
}) => {
  await page.goto('/favicon.svg');
  await page.evaluate(async () => {
    const create = { create: true };
    const root = await navigator.storage.getDirectory();
    const folder = await root.getDirectoryHandle('.games', create);
    await (await folder.getDirectoryHandle('.opaque', create)).getFileHandle('first', create);
  });
  const run = await open(page);
  await run(add('game', 3));
  expect(await run(games)).toEqual([{ games: 3 }]);
});

test('keys can be laid again after the browser has cleared the games, without a restart', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.open('devicePreview');
  const key = kite.top.getByRole('button', { name: 'LB', exact: true });
  await expect(key).toBeVisible();
  await kite.back();
  await expect(key).toBeHidden();
  const devtools = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  await devtools.send('Storage.clearDataForOrigin', { origin, storageTypes: 'file_systems' });
  for (const page of ['deviceMacroConfigure', 'devicePreview']) {
    await kite.open(page);
    await expect(key).toBeVisible();
    await kite.back();
    await expect(key).toBeHidden();
  }
  await kite.restart();
  await kite.open('devicePreview');
  await expect(key).toBeVisible();
});
