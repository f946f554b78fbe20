import { expect, test } from 'vitest';
import { GameMapBtList, newGameMapBt } from './game_map_bt';

const stored =
  '{"gameMapBtList":[{"parentGameBtId":null,"sName":"lt_bt \\"12\\"","bg":"images/bt.png",' +
  '"innerMoveBg":null,"dYScale":0.25,"height":60.0,"isCopy":"false","_widthScale":0.1,' +
  '"_dx":12.0,"_dxScale":1e-7,"_dy":-3.5,"_heightScale":0.2,"_width":60.0,"_btType":"lt_bt",' +
  '"_advanceType":"type_ordinary","_continuesClickTimes":0,"_tap_relase":true,' +
  '"_tap_release_source_id":1,"_isMarcro":false,"_index":1,"_deley":50,' +
  '"_reverseDirection":"false","_sensitivity":0,"mouseRadius":null}]}';

test('buttons are written again exactly as they were read', () => {
  const buttons = GameMapBtList.getMapBtList(stored);
  expect(buttons).toMatchObject([{ sName: 'lt_bt "12"', sDx: 12, sDy: -3.5, sIscopy: false }]);
  expect(GameMapBtList.toText(buttons)).toBe(stored);
});

test('a field that is not stored is absent, defaults included', () => {
  expect(GameMapBtList.getMapBtList('{"gameMapBtList":[{}]}')).toEqual([{}]);
  expect(GameMapBtList.getMapBtList('{}')).toEqual([]);
});

test.each([
  ['a whole number for a real', stored.replace('12.0', '12')],
  ['a real for a whole number', stored.replace('"_deley":50', '"_deley":50.0')],
  ['a number for a text', stored.replace('"images/bt.png"', '5')],
  ['a button that is a list', '{"gameMapBtList":[[]]}'],
  ['a list alone', '[]'],
  ['half a text', stored.slice(0, 300)],
])('a text with %s is refused', (_, text) => {
  expect(() => GameMapBtList.getMapBtList(text)).toThrow();
});

test('a button that could not be read again is never written', () => {
  expect(() => GameMapBtList.toText([newGameMapBt({ sDx: Number.NaN })])).toThrow('_dx');
  expect(() => GameMapBtList.toText([newGameMapBt({ deley: 0.5 })])).toThrow('_deley');
});
