import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type Condition, switchesOf } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import type { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { StorageManager } from '../../app/kit/storage_manager';
import { connectHost } from '../../plugins/channel';
import { http } from '../../plugins/http/http';
import { ConfigType } from './profile_entries';
import { profilesOf, showServerError, userLogin } from './profile_server';

vi.mock('../../app/kit/dialogs/toast', () => ({ showErrorToast: vi.fn() }));

const pad = {
  curDevice: 'devPrismo2Lite',
  devUuid: '00a1b2c3d4e5f607',
  firmwareVersion: '1.2.3',
  zkmVersion: 54,
} as const;
const profiles = profilesOf(pad);
const owner = '"phoneUuid":"phone-1","devUuid":"00a1b2c3d4e5f607"';
const macro = {
  id: 3,
  inUse: true,
  runKey: 23,
  runKeyName: 'M1',
  isRepeat: 2,
  repeatTime: 100,
  macroName: 'Jump',
  macroJson: '[]',
};

let phone: SimulatedPhone;

// Loading takes real time, which a test with a stopped clock would not wait for.
beforeAll(() => import('../../../simulator/backends/backends'));

beforeEach(() => {
  phone = createPhone();
  connectHost(phone);
  Object.assign(StorageManager, {
    model: 'Kite One',
    display: 'K1.0617',
    appVersion: '1.0.0',
    deviceId: 'phone-1',
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('every request is what the server understands, to the order of its fields', async () => {
  const send = vi.spyOn(http, 'send');
  const { gamepad, light } = ConfigType;
  const config = { configName: 'Race', configJson: '[1]' };
  const start = '"runKey":23,"runKeyName":"M1","isRepeat":2,"repeatTime":100';
  const requests: [() => Promise<{ code: number }>, path: string, body: string][] = [
    [
      userLogin,
      'userLogin',
      '{"phoneModel":"Kite One","phoneVersion":"K1.0617","phoneUuid":"phone-1","appVersion":"1.0.0","phoneLocation":""}',
    ],
    [
      profiles.devRegister,
      'register',
      '{"devUuid":"00a1b2c3d4e5f607","devModel":"devPrismo2Lite"}',
    ],
    [
      () => profiles.addConfig(gamepad, config),
      'addConfig',
      `{"configType":1,${owner},"configName":"Race","configJson":"[1]","firmwareVersion":"1.2.3"}`,
    ],
    [
      () => profiles.changeConfig({ id: 1, ...config }),
      'changeConfig',
      '{"id":1,"configJson":"[1]"}',
    ],
    [() => profiles.renameConfig(1, 'Drift'), 'renameConfig', '{"id":1,"configName":"Drift"}'],
    [() => profiles.delConfig(7), 'delConfig', 'id=7'],
    [() => profiles.setConfig(1), 'setConfig', '{"id":1}'],
    [() => profiles.setConfig(), 'setConfig', `{"id":-1,${owner},"configType":2}`],
    [
      () => profiles.queryConfigList(light),
      'queryConfigList',
      `{${owner},"pageNum":1,"configType":2}`,
    ],
    [
      profiles.queryDefaultConfig,
      'queryDefaultConfig',
      `{"configType":2,${owner},"firmwareVersion":"1.2.3","language":1}`,
    ],
    [
      () => profiles.createShareCode(gamepad, config),
      'shareConfig',
      `{${owner},"configName":"Race","configType":"1","firmwareVersion":"1.2.3","deviceModel":"GLOAM HERON","zkmVersion":54,"configJson":"[1]"}`,
    ],
    [
      () => profiles.importShareCode('480002'),
      'importShareConfig',
      `{${owner},"shareCode":"480002"}`,
    ],
    [
      () => profiles.addMacro(macro),
      'addMacro',
      `{${owner},"inUse":1,${start},"macroName":"Jump","macroJson":"[]"}`,
    ],
    [
      () => profiles.changeMacro(macro),
      'changeMacro',
      `{"id":3,${start},"name":"Jump","macroJson":"[]"}`,
    ],
    [() => profiles.changeMacroName(3, 'Roll'), 'changeMacro', '{"id":3,"macroName":"Roll"}'],
    [
      () => profiles.changeMacroRunkey(3, 25, 'M3'),
      'changeMacro',
      '{"id":3,"runKey":25,"runKeyName":"M3"}',
    ],
    [() => profiles.changeMacroInUse(3, false), 'changeMacro', '{"id":3,"inUse":0}'],
    [() => profiles.delMacro(7), 'delMacro', 'id=7'],
    [profiles.queryMacroList, 'queryMacroList', `{${owner},"pageNum":1}`],
  ];
  for (const [ask, path, body] of requests) {
    expect(await ask(), body).toMatchObject({ code: 0 });
    const type = body.startsWith('{')
      ? 'application/json; charset=utf-8'
      : 'application/x-www-form-urlencoded;charset=utf-8';
    expect(send.mock.lastCall?.[0]).toEqual({
      url: `http://profiles.kitehangar.example:8080/dev/${path}`,
      method: 'POST',
      headers: { 'Content-Type': type },
      body,
    });
  }
});

test.each<[Condition | 'no network', code: number, after?: number]>([
  ['works', 0],
  ['slow', 0, 5000],
  ['silent', -11, 15_000],
  ['broken', -11],
  ['away', -11],
  ['no network', -11],
  ['fails', -11],
  ['webPage', -11],
  ['damaged', -11],
  ['mistyped', -11],
  ['incomplete', -11],
  ['created', -13],
  ['refuses', -10],
])('a server in the condition "%s" leads to the code %d', async (condition, code, after = 0) => {
  await profiles.addConfig(ConfigType.light, { configName: 'Dusk', configJson: '{}' });
  await profiles.addMacro(macro);
  if (condition === 'no network') phone.change({ network: 'none' });
  else switchesOf(phone.texts).change({ profiles: condition });
  vi.useFakeTimers();
  const answers = Promise.all([
    profiles.queryConfigList(ConfigType.light),
    profiles.queryMacroList(),
    profiles.delConfig(1),
  ]);
  const began = Date.now();
  const asked = answers.then((answers) => [answers.map(({ code }) => code), Date.now() - began]);
  await vi.advanceTimersByTimeAsync(20_000);
  const [codes, took] = await asked;
  expect(codes).toEqual([code, code, code]);
  expect(took).toBeGreaterThanOrEqual(after);
  expect(took).toBeLessThan(after + 100);
});

test('the server keeps what each phone has made for each pad, and shares it by code', async () => {
  const { gamepad, light } = ConfigType;
  const named = (configName: string) => ({ configName, configJson: `"${configName}"` });
  const other = profilesOf({ ...pad, devUuid: '1111111111111111' });
  const lights = async (of = profiles) =>
    (await of.queryConfigList(light)).data?.map(
      ({ configName, activation }) => configName + activation,
    );

  const { data: dusk } = await profiles.addConfig(light, named('Dusk'));
  const { data: dawn } = await profiles.addConfig(light, named('Dawn'));
  await other.addConfig(light, named('Noon'));
  await profiles.addConfig(gamepad, named('Race'));
  await profiles.setConfig(dusk?.id);
  await profiles.setConfig(dawn?.id);
  expect(await lights()).toEqual(['Dusk0', 'Dawn1']);
  await other.setConfig();
  expect(await lights()).toEqual(['Dusk0', 'Dawn1']);
  await profiles.setConfig();
  await profiles.delConfig(dusk?.id ?? 0);
  expect(await lights()).toEqual(['Dawn0']);

  await profiles.addMacro(macro);
  const [stored] = (await profiles.queryMacroList()).data ?? [];
  expect(stored).toEqual({ ...macro, id: expect.any(Number) });
  const { data: code = '' } = await profiles.createShareCode(ConfigType.macro, named('Jump'));

  StorageManager.deviceId = 'phone-2';
  expect(await lights()).toEqual([]);
  expect((await profiles.queryMacroList()).data).toEqual([]);
  expect(await other.importShareCode(code)).toMatchObject({
    code: 0,
    data: { configType: 3, ...named('Jump'), zkmVersion: 54, deviceModel: 'GLOAM HERON' },
  });
  expect(await other.importShareCode('1')).toEqual({ code: -1, msg: '' });
  expect((await profilesOf({ ...pad, devUuid: '' }).queryMacroList()).code).toBe(-12);
});

test('a profile that can’t be read hides no other, and only if none can the list fails', async () => {
  const lists = async () => [
    (await profiles.queryConfigList(ConfigType.light)).data?.map(({ configName }) => configName),
    (await profiles.queryMacroList()).data?.map(({ macroName }) => macroName),
  ];
  switchesOf(phone.texts).change({ profiles: 'patchy' });
  const seen = [await lists()];
  for (const name of ['Dusk', 'Dawn']) {
    await profiles.addConfig(ConfigType.light, { configName: name, configJson: '{}' });
    await profiles.addMacro({ ...macro, macroName: name });
    seen.push(await lists());
  }
  expect(seen).toEqual([
    [[], []],
    [undefined, undefined],
    [['Dawn'], ['Dawn']],
  ]);
});

test('a server that writes an empty list as null has no profiles', async () => {
  const body = new TextEncoder().encode(
    '{"code":0,"data":{"totalRows":0,"configList":null,"macroList":null}}',
  );
  const answer = { status: 200, bytes: body, text: () => new TextDecoder().decode(body) };
  vi.spyOn(http, 'send').mockResolvedValue(answer);
  expect((await profiles.queryConfigList(ConfigType.light)).data).toEqual([]);
  expect((await profiles.queryMacroList()).data).toEqual([]);
});

test('the user reads why the server did not do as it was asked', () => {
  for (const code of [0, -10, -11, -12, -13, -1, 500]) showServerError(code);
  expect(vi.mocked(showErrorToast).mock.calls.flat()).toEqual([
    'Request timed out!',
    'Network request failed!',
    'Abnormal network request!',
    'Server exception',
    'Error',
    'Error',
  ]);
});
