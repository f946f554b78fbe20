import { beforeEach, expect, test, vi } from 'vitest';
import { dateTimeConvert } from './date_time_convert';
import { loadLocale } from './locale';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const DAY = 24 * 60 * MINUTE;

beforeEach(async () => {
  await loadLocale(['zh']);
  vi.useFakeTimers({ now: new Date(2024, 4, 20, 12) });
});

test.each([
  ['en', '2 hr. ago', 'May 1, 2024'],
  ['de', 'vor 2 Std.', '01.05.2024'],
  ['ko', '2시간 전', '2024. 5. 1.'],
])('times are told in the language %s', async (language, ago, date) => {
  await loadLocale([language]);
  expect([dateTimeConvert('2024-05-20 10:00'), dateTimeConvert('2024-05-01')]).toEqual([ago, date]);
});

test.each([
  [-5 * SECOND, '1秒前'],
  [0, '1秒前'],
  [999, '0秒前'],
  [MINUTE - 1, '59秒前'],
  [MINUTE, '1分钟前'],
  [60 * MINUTE, '1小时前'],
  [DAY, '1天前'],
  [8 * DAY - 1, '7天前'],
  [8 * DAY, '2024年5月12号'],
])('%i ms ago reads %s', (age, text) => {
  expect(dateTimeConvert(new Date(Date.now() - age).toISOString())).toBe(text);
});

test.each([
  ['2024-05-20 11:58:00', '2分钟前'],
  ['20240520T1158', '2分钟前'],
  ['2024-05-20', '12小时前'],
  ['20240520', '12小时前'],
  ['2024-05-20 11:58:00.123456', '1分钟前'],
  ['yesterday', 'yesterday'],
  ['2024-13-20', '2024-13-20'],
  ['5', '5'],
])('without a zone %s is local and reads %s', (text, shown) => {
  expect(dateTimeConvert(text)).toBe(shown);
});

test.each(['Z', ' z', '+00', '+0000', '-00:00'])(
  'a time of the zone "%s" is Greenwich’s',
  (zone) => {
    const time = new Date(Date.now() - MINUTE).toISOString().replace('Z', zone);
    expect(dateTimeConvert(time)).toBe('1分钟前');
  },
);
