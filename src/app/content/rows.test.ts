import { expect, test, vi } from 'vitest';
import { surround } from '../../../simulator/accessories/surround';
import { articles } from '../../../simulator/backends/articles';
import { type Service, switchesOf } from '../../../simulator/backends/switches';
import { createPhone } from '../../../simulator/phone/create_phone';
import { connectHost } from '../../plugins/channel';
import { StorageManager } from '../kit/storage_manager';
import { NetApi } from '../web/net_api';
import { TwsRepository } from '../web/tws_repository';
import { getFrequentlyAskedQuestion } from './help/questions';
import { NewsCategoryViewModel } from './news/news_category_view_model';
import { NewsDetailViewModel } from './news/news_detail_view_model';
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

test('a page of news that can’t be read is asked for again, and shows no article twice', async () => {
  const services = switchesOf(phone.texts);
  services.change({ content: 'works' });
  const model = new NewsCategoryViewModel(1);
  await model.newsCategoryList(false);
  const [newest] = articles;
  const ids = articles.filter(({ CategoryID }) => CategoryID === 1).map(({ ID }) => ID);
  services.change({ content: 'patchy' });
  expect([await model.newsCategoryList(true), model.hasMore]).toEqual([false, true]);

  services.change({ content: 'works' });
  if (newest) articles.unshift({ ...newest, CategoryID: 1, ID: 1000 });
  await model.newsCategoryList(true);
  expect(model.news.map(({ ID }) => ID)).toEqual(ids);
});

test('a service that doesn’t count its news, and goes on answering the last page, is asked no more', async () => {
  const read = vi.spyOn(NewsRepository, 'newsCategory');
  read.mockResolvedValue({ Category: {}, TotalCount: 0, News: [{ ID: 1 }] });
  const model = new NewsCategoryViewModel(1);
  await model.newsCategoryList(false);
  expect(model.hasMore).toBe(true);
  await model.newsCategoryList(true);
  expect(model).toMatchObject({ hasMore: false, news: [{ ID: 1 }] });
  read.mockRestore();
});

test('a like is shown as the service has taken it, also when it is taken back at once', async () => {
  switchesOf(phone.texts).change({ content: 'works' });
  const model = new NewsDetailViewModel();
  const shown = () => [model.isLiked, model.detail?.Likes];
  await model.getNewsDetail(2);
  const before = shown();
  const liking = model.newsLike(2, true); // nobody is signed in
  expect(shown()).toEqual([true, Number(before[1]) + 1]);
  await liking;
  expect(shown()).toEqual(before);

  const report = vi.spyOn(NewsRepository, 'newsLike');
  report.mockImplementation(() => new Promise((counted) => setTimeout(counted, 50)));
  void model.newsLike(2, true);
  await model.newsLike(2, false);
  expect(shown()).toEqual([true, Number(before[1]) + 1]);
});
