import { expect, test } from 'vitest';
import { surround } from '../../../simulator/accessories/surround';
import { type Service, switchesOf } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { StorageManager } from '../kit/storage_manager';
import { NetApi } from '../web/net_api';
import { TwsRepository } from '../web/tws_repository';
import { getFrequentlyAskedQuestion } from './help/questions';
import { NewsRepository } from './news/news_repository';

const phone = createPhone();
await surround(phone)();
connectHost(phone);
const { deviceId, model } = phone.settings.value;
Object.assign(StorageManager, { deviceId, model });

const COOLERS = 3;
const coolerQuestions = async () =>
  (await getFrequentlyAskedQuestion()).find(({ VKDeviceType }) => VKDeviceType === COOLERS);

test.each<[string, Service, read: () => Promise<object[] | undefined>]>([
  ['voice', 'soundList', async () => (await TwsRepository.twsSoundList('')).SoundList],
  ['found game', 'gameSearch', async () => (await NetApi.searchGameFromServer('a', () => {})).Data],
  ['article', 'content', async () => (await NewsRepository.newsCategory(1, 0)).News],
  ['question', 'files', async () => (await coolerQuestions())?.problemList],
])('one %s that can’t be read hides no other', async (_, service, read) => {
  const all = (await read()) ?? [];
  expect(all.length).toBeGreaterThan(1);
  switchesOf(phone.texts).change({ [service]: 'patchy' });
  expect(await read()).toEqual(all.slice(1));
});
