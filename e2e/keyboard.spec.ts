import type { Locator } from '@playwright/test';
import { expect, forGames, test } from './kite';

const NAME = 'One-handed mechanical gaming keyboard';

const centreOf = async (thing: Locator) => {
  const { x = 0, y = 0, width = 0, height = 0 } = (await thing.boundingBox()) ?? {};
  return { x: x + width / 2, y: y + height / 2 };
};

test('a keyboard is found, connected and read, and comes back by itself', async ({ kite }) => {
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  await kite.connect(NAME);
  await kite.readGuide();
  await kite.button(/Version:K103/).click();
  await expect(kite.text('K103A')).toBeVisible();

  await near.uncheck();
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();
  await expect(kite.text('K103A')).toBeHidden();
  await kite.button('Lighting effect settings').click();
  await expect(kite.text('A total of 10 lighting effect modes')).toBeVisible();
  await kite.back();
  await near.check();
  await expect(kite.text('K103A')).toBeVisible();
});

test('pressed keys touch a game where its layout has them, wherever the player moves them', async ({
  kite,
  page,
}) => {
  await kite.enter({ settings: forGames });
  const keyboard = await kite.bench('VarnelKite_k20');
  await kite.connect(NAME);
  await kite.readGuide();
  await kite.button('Add Games').click();
  await kite.button('Lantern Race').click();

  const overlay = page.getByRole('region', { name: 'Keyboard' });
  const key = overlay.getByRole('button', { name: 'Q', exact: true });
  const touches = page.getByRole('list', { name: 'Touches' }).getByRole('listitem');
  const pressAndCompare = async () => {
    await keyboard.getByRole('button', { name: 'Q', exact: true }).click();
    const [touch, wanted] = [await centreOf(touches.locator('span')), await centreOf(key)];
    expect(Math.hypot(touch.x - wanted.x, touch.y - wanted.y)).toBeLessThan(3);
  };
  await kite.comes(key);
  await pressAndCompare();

  await overlay.getByRole('button', { name: 'Move keys' }).click();
  await key.dragTo(overlay, { force: true, targetPosition: { x: 600, y: 300 } });
  await overlay.getByRole('button', { name: 'Save' }).click();
  await expect(keyboard).toContainText(/tap 600, 300/);
  await pressAndCompare();

  await keyboard.getByRole('switch', { name: 'On and near' }).uncheck();
  await expect(overlay).toBeHidden();
  await kite.button('Back to the app').click();
  await expect(page.getByRole('main').filter({ hasText: 'Lantern Race' })).toContainText(
    'Disconnect',
  );
});

test('an update is refused, is broken off, and then moves the keyboard to its other bank', async ({
  kite,
  page,
}) => {
  await kite.enter();
  const keyboard = await kite.bench('VarnelKite_k20');
  const near = keyboard.getByRole('switch', { name: 'On and near' });
  const refusal = keyboard.getByRole('switch', { name: 'Refuse the update' });
  const sheet = page.getByRole('dialog');
  const version = kite.button(/^Version/);
  await refusal.check();
  await kite.connect(NAME);
  await kite.readGuide();
  await kite.button(/Version:K103/).click();
  await expect(version).toContainText('K103A');
  await keyboard.getByRole('combobox', { name: 'Update to K105' }).selectOption('On offer');
  const update = async () => {
    await version.click();
    await kite.button('Update').click();
  };

  await update();
  await kite.comes(sheet.getByText('Installation failed'));
  await expect(sheet).toHaveCount(0);

  await refusal.uncheck();
  await update();
  await expect(sheet.getByText(/^Installation in progress/)).toBeVisible();
  await near.uncheck();
  await kite.comes(sheet.getByText('Installation failed'));
  await expect(sheet).toHaveCount(0);
  await expect(kite.text('The keyboard is disconnected')).toBeVisible();

  await near.check();
  // Whatever returns with an offer brings a reminder.
  await kite.button('Update').click();
  await kite.comes(sheet.getByText('Updated'));
  await expect(sheet).toHaveCount(0);
  await expect(version).toContainText('K105B');
});
