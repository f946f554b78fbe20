import type { Locator } from '@playwright/test';
import { centreOf, expect, type Kite, near, type Place, test } from './kite';

/** Connects an accessory, plays a game with it, and opens the editor of its keys. */
async function openEditor(kite: Kite, product: string) {
  await kite.startFirstGame(product);
  await kite.button('Back to the app').click();
  await reopenEditor(kite);
}

async function reopenEditor(kite: Kite) {
  await kite.page.getByRole('button', { name: /^Lantern Race/ }).click();
  await kite.button('Configure').click();
  await expect(kite.button('Finish')).toBeVisible();
}

/** What lies on the canvas, and what can be done there. */
function canvasOf(kite: Kite) {
  const key = (name: string, index = 0) =>
    kite.top.getByRole('button', { name, exact: true }).nth(index);
  const move = async (key: Locator, by: Place) => {
    const to = await kite.move(key, by);
    await expect.poll(async () => near(await centreOf(key), to)).toBe(true);
    return to;
  };
  const throwAway = async (key: Locator) => {
    const from = await kite.placeOf(key);
    const { x, y, width } = (await kite.top.boundingBox()) as DOMRect;
    await kite.drag(from, { x: x + width / 2, y: y + 42 });
    await expect(key).toBeHidden();
  };
  return { key, move, throwAway };
}

/** Saves the keys, starts the game, and answers how to see where a key touches it last. */
async function play(kite: Kite, accessory: string) {
  const { page } = kite;
  await kite.button('Finish').click();
  await expect(kite.button('Finish')).toBeHidden();
  await kite.back();
  await kite.button('Start Lantern Race').click();
  const bench = await kite.bench(accessory);
  const placesOf = (key: string) =>
    page
      .getByRole('list', { name: 'Touches' })
      .locator('span', { hasText: key })
      .evaluateAll((touches) =>
        touches.map((touch) => {
          const { x, y, width, height } = touch.getBoundingClientRect();
          return { x: x + width / 2, y: y + height / 2 };
        }),
      );
  return (key: string, place: Place) =>
    expect(async () => {
      await bench.getByRole('button', { name: key, exact: true }).click();
      // A touch may last for a moment only, and be one of several.
      await expect
        .poll(async () => (await placesOf(key)).some((touch) => near(touch, place)), {
          timeout: 1500,
          intervals: [20],
        })
        .toBe(true);
    }).toPass();
}

test("a gamepad's keys are laid, copied, thrown away, given tasks and tried out, and play so", async ({
  kite,
  page,
}) => {
  await openEditor(kite, 'RavoViv 3 L');
  const { key, move, throwAway } = canvasOf(kite);
  const choose = async (key: Locator, item: string) => {
    await key.dblclick();
    await page.getByRole('menuitem', { name: item }).click();
  };
  const giveTask = async (key: Locator, task: string) => {
    await choose(key, 'Advance');
    await page.getByRole('tab', { name: task }).click();
  };
  const sheet = page.getByRole('dialog');
  const bench = await kite.bench('HQ19');
  const app = await kite.bench('App');

  // What isn't saved yet is played in the app only, and outlasts the bin.
  const played = bench.getByRole('status', { name: 'Up', exact: true });
  const before = (await played.textContent()) ?? '';
  const up = await move(key('UP'), { x: -180, y: -60 });
  await expect(played).not.toHaveText(before);
  const unsaved = (await played.textContent()) ?? '';
  await app.getByRole('button', { name: 'Pause' }).click();
  await expect(played).toHaveText(before);
  await app.getByRole('button', { name: 'Resume' }).click();
  await expect(played).toHaveText(unsaved);
  await throwAway(key('L3'));
  await kite.button('Restore Button').click();
  await expect(key('L3')).toBeVisible();
  await throwAway(key('DOWN'));

  const stick = (await key('ROCKER').boundingBox()) as DOMRect;
  const edge = { x: stick.x + stick.width - 4, y: stick.y + stick.height / 2 };
  await kite.drag(edge, { x: edge.x + 30, y: edge.y });
  expect((await key('ROCKER').boundingBox())?.width).toBeCloseTo(stick.width + 30, 0);

  await choose(key('LT'), 'Copy');
  const copy = await move(key('LT', 1), { x: 40, y: 50 });
  await giveTask(key('LT'), 'Continue');
  await sheet.getByRole('button', { name: 'Clicks/second +' }).click({ clickCount: 3 });
  await sheet.getByRole('button', { name: 'Save' }).click();
  await expect(key('LT')).toHaveText('C');
  await giveTask(key('LB'), 'Tap release');
  await sheet.getByRole('button', { name: 'Save' }).click();
  const release = await move(key('LB', 1), { x: -70, y: 30 });

  await kite.button('Horizontal').click();
  await kite.button('Horizontal on').click();
  await expect(bench).toContainText(/Turned\s*1/);
  await kite.back();
  await expect(key('EXT L')).toBeVisible();

  await kite.button('Test').click();
  await expect(kite.button('Finish')).toBeHidden();
  const pressed = key('UP').and(page.locator('[data-pressed=true]'));
  await kite.placeOf(key('UP'));
  await kite.atOnce(async () => {
    await bench.getByRole('button', { name: 'Up', exact: true }).click();
    await kite.comes(pressed, 20);
  });
  await expect(pressed).toHaveCount(0);
  await kite.back();

  const expectTouch = await play(kite, 'HQ19');
  await expectTouch('Up', up);
  await expectTouch('LT', copy);
  await expectTouch('LB', release);

  const overGame = page.getByRole('region', { name: 'Gamepad' });
  const drawn = (name: string) => overGame.getByRole('button', { name, exact: true });
  await expect(drawn('Down')).toHaveCount(0);
  await overGame.getByRole('button', { name: 'Move keys' }).click();
  const l3 = await kite.move(drawn('L3'), { x: 50, y: -20 });
  await overGame.getByRole('button', { name: 'Save' }).click();
  await expectTouch('L3', l3);
  await expectTouch('LT', copy);
  await expectTouch('LB', release);
  await kite.button('Back to the app').click();

  await kite.restart();
  await kite.button('RavoViv 3 L').click();
  await reopenEditor(kite);
  await expect(key('LT')).toHaveText('C');
  for (const [laid, place] of [
    [key('UP'), up],
    [key('L3'), l3],
    [key('LT', 1), copy],
    [key('LB', 1), release],
  ] as const)
    await expect.poll(async () => near(await centreOf(laid), place)).toBe(true);
  await choose(key('LT'), 'Advance');
  await expect(page.getByRole('slider', { name: 'Clicks/second' })).toHaveValue('3');
});

test("a keyboard's keys are laid, thrown away and added, one turns the view, and they play so", async ({
  kite,
  page,
}) => {
  const product = 'One-handed mechanical gaming keyboard';
  await openEditor(kite, product);
  const { key, move, throwAway } = canvasOf(kite);
  await throwAway(key('TAB'));
  // What isn't saved yet outlasts the new key.
  const moved = await move(key('E'), { x: 40, y: 60 });

  await kite.button('New button').click();
  const bench = await kite.bench('VarnelKite_k20');
  const sheet = page.getByRole('dialog');
  // It waits for the keys of a keyboard that comes back, too.
  const isNear = bench.getByRole('switch', { name: 'On and near' });
  await isNear.uncheck();
  await isNear.check();
  await expect(async () => {
    await bench.getByRole('button', { name: 'G1', exact: true }).click();
    await expect(sheet.getByRole('img', { name: 'G1' })).toBeVisible({ timeout: 1000 });
  }).toPass();
  await sheet.getByRole('button', { name: 'Save' }).click();
  const added = await move(key('G1'), { x: 60, y: 40 });

  await key('Q').click({ delay: 600 });
  await page.getByRole('menuitem', { name: 'Open eye' }).click();
  const stick = await key('ROCKER').boundingBox();
  await kite.button('Setting').click();
  await kite.button('Direction sensitivity +').click({ clickCount: 5 });
  await kite.button('Viewing angle sensitivity +').click({ clickCount: 3 });
  await kite.back();
  expect((await key('ROCKER').boundingBox())?.width).toBeGreaterThan(stick?.width ?? Infinity);

  const expectTouch = await play(kite, 'VarnelKite_k20');
  await expectTouch('E', moved);
  await expectTouch('G1', added);
  const overGame = page.getByRole('region', { name: 'Keyboard', exact: true });
  await expect(overGame.getByRole('button', { name: 'Tab', exact: true })).toHaveCount(0);
  await kite.button('Back to the app').click();

  await kite.restart();
  await kite.button(product).click();
  await reopenEditor(kite);
  await expect.poll(async () => near(await centreOf(key('G1')), added)).toBe(true);
  await expect(key('TAB')).toHaveCount(0);
  await key('Q').click({ delay: 600 });
  await expect(page.getByRole('menuitem', { name: 'Close eye' })).toBeVisible();
  await kite.back();
  await kite.button('Setting').click();
  await expect(page.getByRole('slider', { name: 'Viewing angle sensitivity' })).toHaveValue('13');
});

test('a key that is dragged while the phone turns goes back to its place', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.open('deviceConfigure');
  const { key } = canvasOf(kite);
  const place = await kite.placeOf(key('LB'));
  await page.mouse.move(place.x, place.y);
  await page.mouse.down();
  await page.mouse.move(place.x - 90, place.y, { steps: 3 });
  await expect(kite.button('Finish')).toBeHidden();
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(kite.button('Finish')).toBeVisible();
  await page.mouse.move(100, 100, { steps: 3 });
  await page.mouse.up();
  await page.setViewportSize({ width: 1280, height: 900 });
  expect(near(await kite.placeOf(key('LB')), place)).toBe(true);
});
