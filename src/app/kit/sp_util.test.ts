import { expect, test, vi } from 'vitest';
import { preferences } from '../../plugins/phone/preferences';
import { SpUtil } from './sp_util';

test('after a reading that failed, nothing of what is kept gets lost', async () => {
  let delay = 0;
  vi.spyOn(preferences, 'invoke').mockImplementation(async (method) => {
    if (method === 'set') return true;
    delay += 10;
    if (delay === 10) throw new Error('Not now');
    await new Promise((wait) => setTimeout(wait, delay));
    return {};
  });
  await expect(SpUtil.getInstance()).rejects.toThrow();
  await Promise.all(['a', 'b'].map((key) => SpUtil.putString(key, key)));
  expect([SpUtil.getString('a'), SpUtil.getString('b')]).toEqual(['a', 'b']);
});
