import { beforeEach, expect, test, vi } from 'vitest';
import { switchesOf } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { StorageManager } from '../../app/kit/storage_manager';
import { connectHost } from '../../plugins/channel';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import { Pad } from '../pad/pad';
import { ConfigType } from '../server/profile_entries';
import { profilesOf } from '../server/profile_server';
import { ProfileList } from './profile_list';
import { importProfile } from './share_profile';

vi.mock('../../app/kit/dialogs/toast');
const { gamepad, light } = ConfigType;
const saved = { configName: 'Race', configJson: '[1]' };

let phone: SimulatedPhone;
let pad: Pad;
const enter = (text?: string) => vi.spyOn(ChangeTimeDialog, 'askText').mockResolvedValue(text);
const toasts = () => vi.mocked(showErrorToast).mock.calls.flat();

beforeEach(() => {
  vi.clearAllMocks();
  phone = createPhone();
  connectHost(phone);
  StorageManager.deviceId = 'phone-1';
  pad = new Pad('devPrismo2Lite');
  Object.assign(pad, { devUuid: '00a1b2c3d4e5f607', firmwareVersion: '1', zkmVersion: 55 });
  vi.spyOn(pad, 'known', 'get').mockImplementation(async () => pad.devUuid);
});

test('a list that could not be loaded can be loaded again, and stays when it fails later', async () => {
  const list = new ProfileList(pad, (server) => server.queryConfigList(gamepad));
  const serverDoes = (profiles: 'works' | 'refuses') =>
    switchesOf(phone.texts).change({ profiles });
  const shown = () => [list.hasFailed, list.profiles?.map(({ configName }) => configName)];
  serverDoes('refuses');
  await list.load();
  expect(shown()).toEqual([true, undefined]);
  serverDoes('works');
  await list.load();
  expect(shown()).toEqual([false, []]);
  const profile = await list.change(() => list.server.addConfig(gamepad, saved));
  enter('Drift');
  await list.rename((name) => list.server.renameConfig(profile?.id ?? 0, name));
  expect(shown()).toEqual([false, ['Drift']]);
  serverDoes('refuses');
  await list.change(() => list.server.delConfig(profile?.id ?? 0));
  expect(shown()).toEqual([true, ['Drift']]);
  expect(toasts()).toEqual(Array(2).fill('Request timed out!'));
});

test('the list has what the server has done, though it can’t be read anew', async () => {
  const list = new ProfileList(pad, (server) => server.queryConfigList(gamepad));
  await list.load();
  vi.spyOn(list.server, 'queryConfigList').mockResolvedValue({ code: -10, msg: '' });
  const names = () => list.profiles?.map(({ configName }) => configName);
  const race = await list.put(() => list.server.addConfig(gamepad, saved));
  const id = race?.id ?? 0;
  await list.put(() => list.server.addConfig(gamepad, { ...saved, configName: 'Drift' }));
  expect(names()).toEqual(['Race', 'Drift']);
  enter('Rally');
  await list.rename((name) => list.server.renameConfig(id, name));
  expect(names()).toEqual(['Rally', 'Drift']);
  await list.remove(id, list.server.delConfig);
  expect(names()).toEqual(['Drift']);
});

test('a profile that the server refuses is not taken for one like it', async () => {
  const list = new ProfileList(pad, (server) => server.queryConfigList(gamepad));
  await list.load();
  const add = () => list.put(() => list.server.addConfig(gamepad, saved), saved);
  await add();
  vi.spyOn(list.server, 'addConfig').mockResolvedValueOnce({ code: -10, msg: '' });
  expect([await add(), toasts()]).toEqual([undefined, ['Request timed out!']]);
});

test('a late answer doesn’t replace a newer list', async () => {
  const list = new ProfileList(pad, (server) => server.queryConfigList(gamepad));
  vi.spyOn(list.server, 'queryConfigList').mockImplementationOnce(async () => {
    await vi.waitUntil(() => list.profiles);
    return { code: 0, msg: '', data: [] };
  });
  const loading = list.load();
  await list.put(() => list.server.addConfig(gamepad, saved));
  await loading;
  expect(list.profiles).toMatchObject([saved]);
});

test.each([
  ['for another use, model and protocol', light, 'devPrismo2', 49, 'Configuration error'],
  ['for another model and protocol', gamepad, 'devPrismo2', 49, /this model/],
  ['for another protocol', gamepad, 'devPrismo2Lite', 54, /firmware version/],
  ['that fits', gamepad, 'devPrismo2Lite', 55, undefined],
] as const)('a code %s', async (_, type, curDevice, zkmVersion, toast) => {
  const other = { ...pad, curDevice, zkmVersion };
  enter((await profilesOf(other).createShareCode(type, saved)).data);
  const imported = await importProfile(pad, gamepad);
  expect(toasts()).toEqual(toast ? [expect.stringMatching(toast)] : []);
  expect(imported?.configName).toBe(toast ? undefined : 'Race');
});

test('a code that nobody shared is a faulty one, whatever the server says', async () => {
  enter('1');
  expect(await importProfile(pad, gamepad)).toBeUndefined();
  phone.change({ network: 'none' });
  expect(await importProfile(pad, gamepad)).toBeUndefined();
  expect(toasts()).toEqual(Array(2).fill('Configuration error'));
});
