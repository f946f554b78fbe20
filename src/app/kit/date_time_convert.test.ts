import { beforeEach, expect, test, vi } from 'vitest';
import { dateTimeConvert } from './date_time_convert';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const DAY = 24 * 60 * MINUTE;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 4, 20, 12) });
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

test('a time without a zone is local, and what is no time stays as it came', () => {
  expect(dateTimeConvert('2024-05-20 11:58:00')).toBe('2分钟前');
  expect(dateTimeConvert('2024-05-20')).toBe('12小时前');
  expect(dateTimeConvert('yesterday')).toBe('yesterday');
});
