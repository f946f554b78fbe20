import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { surround } from '../../../simulator/accessories/surround';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import type { HttpMethods, PhoneRequest } from '../../plugins/http/http';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { UnAuthorizedException } from '../kit/un_authorized_exception';
import { settings } from '../settings';
import { AppInfoRepository } from './app_info_repository';
import { appInfoApi, gameApi, newsApi, newUpgradeApi, twsApi, upgradeApi } from './clients';
import { getLoginInfo, LoginEntity } from './login_entity';
import { NetApi } from './net_api';
import { NewUpgradeRepository } from './new_upgrade_repository';
import { TwsRepository } from './tws_repository';
import { UpgradeRepository } from './upgrade_repository';

const phone = createPhone();
await surround(phone)();
const account = { UnionId: 'union-7', Token: 'account-token' };

beforeEach(async () => {
  connectHost(phone);
  const { deviceId, model, codename } = phone.settings.value;
  Object.assign(StorageManager, {
    deviceId,
    model,
    codename,
    appVersion: '1.0.0',
    buildNumber: '1',
  });
  await SpUtil.getInstance();
});

afterEach(() => vi.restoreAllMocks());

/** Puts a server in place of all services; answers the list of requests that it gets. */
function answerWith(answer: string | ((request: PhoneRequest) => string | Promise<string>)) {
  const requests: PhoneRequest[] = [];
  const other = createPhone();
  other.serve<HttpMethods>('phone/http', {
    async send(request) {
      requests.push(request);
      const text = typeof answer === 'string' ? answer : await answer(request);
      return { status: 200, body: new TextEncoder().encode(text) };
    },
    download: () => ({ status: 404 }),
    cancel() {},
  });
  connectHost(other);
  return requests;
}

test.each(['Bench One', '风筝 7 '])('every service answers the app on a %j', async (model) => {
  StorageManager.model = model;
  const update = await NewUpgradeRepository.checkVersion('EK38211115V0', 'Tws-Earphone-EK38');
  expect(update).toMatchObject({ DstVersion: 'EK38220608V0', FileSize: expect.any(Number) });
  expect(await NewUpgradeRepository.checkVersion('EK38220608V0', 'Tws-Earphone-EK38')).toBe(
    undefined,
  );
  expect((await UpgradeRepository.checkSupportModels('id'))?.Description).toContain(',');
  expect(await UpgradeRepository.checkGamepadVersion()).toBe(undefined);
  expect((await AppInfoRepository.getAppInfo())?.app_category?.category).toBe('game');
  expect((await TwsRepository.twsSoundList('EK38211115V0')).SoundList).toHaveLength(3);
  expect((await NetApi.searchGameFromServer('kite', () => {})).Data).toHaveLength(1);
  expect(await gameApi.post('/v1/handle/search', {}, { query: { appname: '王' } })).toHaveLength(1);
  expect(await newsApi.get('/v2/news/detail/1')).toMatchObject({ ID: 1, UserLike: 0 });
});

test('an envelope is taken by its own names and codes', async () => {
  const clients = { appInfoApi, gameApi, newUpgradeApi, upgradeApi, twsApi };
  const outcome = async (client: keyof typeof clients, answer: string) => {
    answerWith(answer);
    return clients[client].get('/').catch((error) => error.cause);
  };
  expect(await outcome('appInfoApi', '{"code":1002,"data":1}')).toBe(1);
  expect(await outcome('appInfoApi', '{"Code":1002,"Message":"m"}')).toEqual(new Error(''));
  expect(await outcome('appInfoApi', '{"code":100,"message":"m"}')).toEqual(new Error('m'));
  for (const client of ['gameApi', 'newUpgradeApi', 'upgradeApi', 'twsApi'] as const) {
    expect(await outcome(client, '{"Code":0}'), client).toBe(undefined);
    expect(await outcome(client, '{"Code":100,"Data":[]}'), client).toEqual([]);
    expect(await outcome(client, '{"Code":1002,"Message":"m"}'), client).toEqual(new Error('m'));
    expect(await outcome(client, '[]'), client).toBeInstanceOf(TypeError);
    expect(await outcome(client, '<html>'), client).toBeInstanceOf(SyntaxError);
    expect(await outcome(client, ''), client).toBeInstanceOf(SyntaxError);
  }
  const refusal = '{"Code":-1001,"code":-1001,"Message":"no"}';
  for (const client of Object.keys(clients) as (keyof typeof clients)[])
    expect(await outcome(client, refusal), client).toEqual(
      ['appInfoApi', 'gameApi'].includes(client) ? new UnAuthorizedException() : new Error('no'),
    );
});

test('fields of the wrong type fail the call, missing ones do not', async () => {
  const check = (data: string) => {
    answerWith(`{"Code":0,"Data":${data}}`);
    return UpgradeRepository.checkHeadsetVersion('1', '', true);
  };
  expect(await check('{"FileUrl":null,"Other":1}')).toEqual({});
  expect(await check('{"FileSize":5}')).toEqual({ FileSize: 5 });
  for (const data of ['{"FileSize":"5"}', '{"FileUrl":{}}', '[]', '"text"'])
    await expect(check(data), data).rejects.toThrow(TypeError);
  await expect(TwsRepository.twsSoundList('')).rejects.toThrow(TypeError);
});

test('requests carry what their service asks for', async () => {
  const requests = answerWith('{"Code":0,"Data":{"SoundList":[]}}');
  await UpgradeRepository.checkGamepadVersion();
  await UpgradeRepository.checkKeyboardVersion('1', 'A');
  await UpgradeRepository.checkHeadsetVersion('1', 'i', false);
  await TwsRepository.twsSoundList('EK38');
  await expect(UpgradeRepository.checkKeyboardVersion('1', 'C')).rejects.toThrow(
    'ab version is wrong',
  );

  const [gamepad, keyboard, headset, sounds] = requests;
  expect(gamepad?.url).toBe(`${settings.configurationAddress}/api/checkcfg/2000004950`);
  expect(gamepad?.headers).toMatchObject({ AppID: '2000004950', Sign: '', Connection: 'close' });
  expect(keyboard?.headers.AppID).toBe('2000005054');
  expect(keyboard?.body).toBe(
    `{"keywords":"1","cmpmethod":1,"version":"keyboard_b","imei":"${StorageManager.deviceId}"}`,
  );
  expect(headset?.body).toContain('"version":"headset"');
  expect(sounds?.url).toBe(`${settings.soundListAddress}tws/sound/list`);
  expect(sounds?.headers).not.toHaveProperty('Timestamp');
  expect(requests).toHaveLength(4);
});

test('news that arrive in another order open with the time of their own request', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const release: (() => void)[] = [];
  const times: unknown[] = [];
  const requests = answerWith(async (request) => {
    times.push(request.headers.Timestamp);
    await new Promise<void>((resolve) => release.push(resolve));
    const answer = (await phone.invoke('phone/http', 'send', request)) as { body: Uint8Array };
    return new TextDecoder().decode(answer.body);
  });
  const first = newsApi.get('/v2/news/detail/1');
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  vi.setSystemTime(Date.now() + 61_000);
  const second = newsApi.get('/v2/news/detail/2');
  await vi.waitFor(() => expect(requests).toHaveLength(2));
  release[1]?.();
  expect(await second).toMatchObject({ ID: 2 });
  release[0]?.();
  expect(await first).toMatchObject({ ID: 1 });
  expect(times[0]).not.toBe(times[1]);
  vi.useRealTimers();
});

test('news open also when their service sends the sealed text as JSON', async () => {
  answerWith(async (request) => {
    const answer = (await phone.invoke('phone/http', 'send', request)) as { body: Uint8Array };
    return JSON.stringify(new TextDecoder().decode(answer.body));
  });
  expect(await newsApi.get('/v2/news/detail/1')).toMatchObject({ ID: 1 });
});

test('only the content service learns who is signed in, and no log does', async () => {
  const log = vi.spyOn(Log, 'd');
  const requests = answerWith('');
  const send = () => newsApi.get('/v2/news/detail/1').catch(() => {});

  expect(getLoginInfo()).toBe(undefined);
  await send();
  expect(requests[0]?.headers).not.toHaveProperty('UnionId');

  await SpUtil.putString('vk_user_info', JSON.stringify(account));
  await send();
  expect(LoginEntity.toJson(getLoginInfo() ?? {})).toMatchObject({ ID: null, ...account });
  expect(requests[1]?.headers.UnionId).toBe(account.UnionId);
  await NewUpgradeRepository.checkVersion('1', '2').catch(() => {});
  expect(log).toHaveBeenCalled();
  const lines = JSON.stringify(log.mock.calls);
  for (const secret of [account.UnionId, account.Token, settings.applicationKey])
    expect(lines).not.toContain(secret);

  await SpUtil.putString('vk_user_info', 'damaged');
  await send();
  expect(requests).toHaveLength(4);
  expect(requests[3]?.headers).not.toHaveProperty('UnionId');
  await SpUtil.remove('vk_user_info');
});
