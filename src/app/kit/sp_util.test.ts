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

test('what can’t be read is not written over', async () => {
  vi.resetModules();
  const { preferences } = await import('../../plugins/phone/preferences');
  const { SpUtil } = await import('./sp_util');
  const invoke = vi.spyOn(preferences, 'invoke').mockRejectedValue(new Error('Not now'));
  SpUtil.changeString('list', (text) => `${text} new`);
  await new Promise((wait) => setTimeout(wait, 10));
  invoke.mockImplementation(async (method) => method === 'set' || { list: 'old' });
  SpUtil.changeString('list', (text) => `${text} new`);
  SpUtil.changeString('list', (text) => `${text} newer`);
  await expect.poll(() => SpUtil.getString('list')).toBe('old new newer');
  const written = invoke.mock.calls.filter(([method]) => method === 'set');
  expect(written[0]).toEqual(['set', { key: 'list', value: 'old new' }]);
});
