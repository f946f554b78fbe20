import { runOnGames } from './games_file.mjs';

const GAMES = 1000;
const CARD = 'RavoViv 3 L';

/** What the app does by itself after its start is over then. */
const SETTLED = 3000;

/**
 * Milliseconds from the tap on the gamepad's card to the drawn list of 1,000 games on a slow phone,
 * for each run. Each begins with a start of the app.
 */
export async function measureGames(page, devtools, address, runs) {
  await runOnGames(
    page,
    `with recursive n(i) as (select 1 union all select i + 1 from n where i < ${GAMES})
    insert into gamelist (bundlename, appname, appid, appicon, appflag)
    select 'com.example.game' || i, 'Game ' || i, '0', 'images/default_icon.png', 0 from n`,
  );
  await page.goto(address);
  const press = (name) => page.getByRole('button', { name, exact: true }).click();
  await press('Add');
  await press(CARD);
  await press('Connect Now');
  await press('Finish');
  await press('Next');
  const times = [];
  for (let run = 0; run < runs; run++) {
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await page.reload();
    await page.getByRole('button', { name: CARD }).waitFor();
    await page.waitForTimeout(SETTLED);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    times.push(await page.evaluate(tapToList, CARD));
  }
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return times;
}

/** In the page: taps the card and waits until the browser has drawn the first games. */
async function tapToList(name) {
  const card = [...document.querySelectorAll('button')].find((one) => one.textContent === name);
  const start = performance.now();
  card.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector('main li'));
  await new Promise((drawn) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = drawn;
    port2.postMessage(undefined);
  });
  return performance.now() - start;
}
