import type { Locator } from '@playwright/test';
import { centreOf, expect, fingersOn, test } from './kite';

test.use({ hasTouch: true });

test('fingers change only what the player means to change', async ({ kite, page }) => {
  const { step } = test;
  const { touch, pull, swipe } = await fingersOn(page);
  await kite.enter({ services: { offers: { android_version_info: 'offered' } } });
  const pad = await kite.bench('VarnelKite GP72');

  await step('one pulls at a sheet on which another rests', async () => {
    const thumb = await kite.placeOf(kite.button('Update'));
    await touch('touchStart', thumb);
    await pull({ x: thumb.x + 60, y: thumb.y }, { x: 0, y: 160 }, thumb);
    await touch('touchEnd', thumb);
    await touch('touchEnd');
    await kite.button('Remind later').click();
  });

  await kite.openPad('Varnel Kite GP72', 'Device config settings');
  await kite.button('Add').click();
  const slider = page.getByRole('slider', { name: 'Sensor Horizontal-vertical ratio' });
  const place = await kite.placeOf(slider);
  const record = pad.getByText(/^240 bytes/);

  await step('one scrolls the page while another rests at its edge', async () => {
    const { x } = (await kite.top.boundingBox()) as DOMRect;
    const thumb = { x: x + 5, y: place.y };
    await touch('touchStart', thumb);
    await pull({ x: x + 200, y: place.y }, { x: 0, y: 100 }, thumb);
    await touch('touchEnd', thumb);
    await touch('touchEnd');
    expect(await kite.placeOf(slider)).toEqual(place);
  });

  await step('one scrolls the page from a slider', async () => {
    await swipe(place, { x: 5, y: -150 });
    await expect.poll(async () => (await centreOf(slider)).y).toBeLessThan(place.y - 50);
    await kite.pass(2000);
    await expect(slider).toHaveValue('10');
    await expect(record).not.toContainText('kept');
  });

  await step('one drags a slider', async () => {
    await swipe(await kite.placeOf(slider), { x: 50, y: 5 });
    await expect(slider).toHaveValue('29');
    await expect(record).toContainText('kept');
  });

  await step('one drags a slider until the phone takes it away', async () => {
    const before = (await record.textContent()) ?? '';
    await pull(await kite.placeOf(slider), { x: -50, y: 5 });
    await touch('touchCancel');
    await expect(slider).toHaveValue('11');
    await expect(record).not.toHaveText(before);
  });

  await step('one parts the thumbs of a range that have met, either way', async () => {
    await kite.button('Triggers').click();
    const [start, end] = ['1', '2'].map((thumb) =>
      page.getByRole('slider', { name: `Left Trigger Deadzone ${thumb}` }),
    ) as [Locator, Locator];
    const drag = async (thumb: Locator, by: number) => {
      const { x, width } = (await thumb.boundingBox()) as DOMRect;
      const { y } = await centreOf(thumb);
      const part = (Number(await thumb.inputValue()) - 5) / 95;
      await swipe({ x: x + 22 + part * (width - 44), y }, { x: by, y: 0 });
      return [await start.inputValue(), await end.inputValue()];
    };
    expect(await drag(start, 100)).toEqual(['45', '90']);
    expect(await drag(end, -200)).toEqual(['45', '45']);
    expect(await drag(end, -50)).toEqual(['25', '45']);
    expect(await drag(start, 200)).toEqual(['45', '45']);
    expect(await drag(start, 50)).toEqual(['45', '65']);
  });
});

test('a finger moves a colour along the strip, and scrolls the page from there', async ({
  kite,
  page,
}) => {
  const { swipe } = await fingersOn(page);
  await kite.enter();
  const cooler = await kite.bench('Varnel Kite Chillvane 2Pro');
  await kite.connect(/^Chill Vane\s2Pro$/);
  await kite.button('Lighting settings').click();
  await kite.button(/^Lighting mode/).click();
  await kite.button('Spin').click();
  await expect(cooler).toContainText('effect 6, FF0000, speed');
  await kite.pass(200); // changes that follow at once are not sent

  const place = await centreOf(page.getByRole('slider').first());
  await swipe(place, { x: 12, y: 100 });
  await kite.pass(1000);
  await expect(cooler).toContainText('effect 6, FF0000, speed');
  await swipe(place, { x: 50, y: 5 });
  await expect(cooler).toContainText('effect 6, FFF500, speed');
});

test('the menu of a key stays open as the finger that has opened it goes', async ({
  kite,
  page,
}) => {
  await kite.prepareToPlay('One-handed mechanical gaming keyboard');
  await kite.addFirstGame();
  await kite.button('Back to the app').click();
  await kite.button(/^Lantern Race/).click();
  await kite.button('Configure').click();
  const key = kite.top.getByRole('button', { name: 'Q', exact: true });
  const { touch } = await fingersOn(page);
  await touch('touchStart', await kite.placeOf(key));
  // Until the menu has come in: the browser still takes it for a tap.
  await page.waitForTimeout(900);
  await touch('touchEnd');
  await kite.pass(1000);
  await page.getByRole('menuitem', { name: 'Open eye' }).click();
  await expect(page.getByRole('menuitem')).toHaveCount(0);
});

test('two fingers enlarge the words of an agreement, not the app', async ({ kite, page }) => {
  await kite.enter();
  await page.getByRole('navigation').getByRole('button', { name: 'Mine' }).click();
  await kite.button('Privacy Policy and User Agreement').click();
  await kite.button('User Agreement').click();
  const read = page.frameLocator('iframe').getByRole('heading').nth(2);
  const height = async () => (await read.boundingBox())?.height ?? 0;
  const before = await height();
  const { pull, touch } = await fingersOn(page);
  const { x, y } = await kite.placeOf(read);
  await pull({ x, y: y + 40 }, { x: 0, y: 160 }, { x, y: y - 40 });
  await touch('touchEnd');
  expect(await height()).toBeGreaterThan(1.5 * before);
  await expect(read).toBeInViewport();

  // Of three fingers, the thumb may lift first.
  const thumb = { x, y: y + 60, id: 0 };
  const others = [0, 30].map((side, at) => ({ x: x + side, y: y - 60, id: at + 1 }));
  await touch('touchStart', thumb, ...others);
  await touch('touchEnd', thumb);
  await touch('touchMove', ...others.map((finger) => ({ ...finger, y: y - 61 })));
  await touch('touchEnd');
  expect(await height()).toBeGreaterThan(1.5 * before);
});

test('the phone’s back gesture over a game goes back, and uncovers nothing', async ({
  kite,
  page,
}) => {
  const { touch, pull } = await fingersOn(page);
  await kite.startFirstGame('RavoViv 3 L');
  await kite.button('Back to the app').click();
  await pull(await kite.placeOf(kite.button(/^Lantern Race/)), { x: -60, y: 0 });
  await touch('touchCancel');
  await kite.back();
  await expect(kite.button(/^Lantern Race/)).toHaveCount(0);
});
