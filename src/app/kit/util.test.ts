import { expect, test } from 'vitest';
import { Util } from './util';

test.each([
  ['TQ31R HQ19', 10],
  ['Varnel KiteRavelin手柄R', 10],
  ['HQ19 TQ31L', 2],
  ['TQ31L', 1],
  ['TQ31', 0],
  ['Varnel Kite Chillvane 3Pro', 1003],
  ['Varnel Kite Chillvane 3pro', 0],
  ['Varnel Kite Chillvane 4pro', 1006],
  ['Varnel Kite Gripfrost 4pro', 1007],
  ['Varnel Kite Gripfrost 3Pro', 1005],
  ['Varnel Kite Gripfrost 3Pro ', 0],
  ['Varnel Kite Gripfro', 1005],
  ['Varnel Kite Chillvane Pro ', 1001],
  ['Varnel Kite Chillvane Plus', 1001],
  ['Varnel Kite制冷背夹2', 1001],
  ['Varnel Kite Chillvane 2Pro', 1002],
  ['Varnel Kite制冷背夹', 1000],
  ['Varnel Kite BT Earphones', 2000],
  ['Varnel Kite Tonelet', 2001],
  ['Varnel Kite Tonelet Pro', 2002],
  ['Varnel Kite Tonelet SE', 2003],
  ['Varnel Kite Tonelet Max', 2004],
  ['Varnel Kite Tonelet Plus', 2001],
  ['varnel kite tonelet', 0],
  ['VarnelKite_ab12', 3000],
  ['VarnelKite-i-7f', 3000],
  ['VarnelKite_AB', 0],
  ['', 0],
])('%s is of kind %i', (name, kind) => {
  expect(Util.getVKDeviceType(name)).toBe(kind);
});

test('only the middle of a mobile number is hidden', () => {
  expect(Util.encryptPhone('13812345678')).toBe('138****5678');
  expect(Util.encryptPhone('1381234567')).toBe('1381234567');
});
