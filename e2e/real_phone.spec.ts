import type { Host } from '../src/plugins/channel';
import { expect, test } from './kite';

/** Stands for the shell of a real phone: it has no accessories and speaks Chinese. */
function bringPhone() {
  const answers: Record<string, unknown> = {
    request: 'granted',
    getAll: { agree_privacy_policy: true },
    connectivity: 'none',
    languages: ['zh-Hans-CN'],
    getBondedDevices: [],
  };
  const phone: Host = {
    invoke: async (_, method) => answers[method],
    events: () => ({ subscribe: () => ({ unsubscribe() {} }) }),
    answer(channel, handler) {
      if (channel === 'phone/system')
        Object.assign(globalThis, { pressBack: () => handler('back', undefined) });
    },
  };
  Object.assign(globalThis, { kitePhone: phone });
}

test('on a real phone the app starts without a byte of the simulated one', async ({
  kite,
  page,
}) => {
  const simulated: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('simulator')) simulated.push(request.url());
  });
  await page.goto('/');
  await expect(kite.button('Allow')).toBeVisible();
  await kite.bench('Phone'); // comes last
  expect(simulated).not.toEqual([]);

  simulated.length = 0;
  await page.addInitScript(bringPhone);
  await page.reload();
  await expect(kite.button('添加')).toBeVisible();
  expect(await page.evaluate('pressBack()')).toBe(true);
  await expect(kite.text('再按一次退出应用')).toBeVisible();
  const screen = await page.locator('.screen').boundingBox();
  expect(screen).toEqual({ x: 0, y: 0, ...page.viewportSize() });
  expect(simulated).toEqual([]);
});
