import { expect, test, vi } from 'vitest';
import { KeyboardConverter } from './keyboard_converter';

test("the editor's buttons become what the keyboard takes", () => {
  vi.stubGlobal('devicePixelRatio', 3);
  const place = { sDx: 100.5, sDy: 50.4, sWidth: 60, sHeight: 60 };
  const buttons = [
    { sName: 'W', ...place },
    { sName: '_directMapbt', ...place },
    { sName: 'mouse', ...place, mouseRadius: 20 },
    { sName: 'mouse', ...place, sDx: 0, mouseRadius: 30 },
    { sName: 'mouse_roller', ...place },
    { sName: 'space', ...place, advanceType: 'type_vision_eye' },
  ];
  expect(KeyboardConverter.mappingOf(buttons)).toEqual({
    rocker: { x: 391, y: 240, radius: 180 },
    mouse: { x: 90, y: 240, radius: 30 },
    mouseScroller: { x: 391, y: 240 },
    keyList: [
      { keyCode: { code: 26, name: 'W' }, x: 391, y: 241, keyType: 'normal' },
      { keyCode: { code: 44, name: 'space' }, x: 391, y: 241, keyType: 'vision' },
    ],
  });
  const taps = [100, 200].map((deley) => ({ sName: 'G1', ...place, deley }));
  expect(KeyboardConverter.macroOf([taps])).toMatchObject([
    {
      key: { code: 36 },
      enabled: true,
      points: [
        { x: 391, y: 241, interval: 100 },
        { x: 391, y: 241, interval: 200 },
      ],
    },
  ]);
  for (const wrong of [{ sName: 'Space', ...place }, { sName: 'W' }])
    expect(() => KeyboardConverter.mappingOf([wrong])).toThrow();
  expect(() => KeyboardConverter.macroOf([[]])).toThrow();
});
