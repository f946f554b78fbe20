import { expect, test } from 'vitest';
import { defaultMappingData, readKeyboardConfigures } from './keyboard_mapping_data';

test.each([
  {
    screen: [800, 360, 3],
    rocker: [213, 540, 70],
    mouse: [1374, 540, 10],
    mouseScroller: [714, 393],
    keys: { mouse_left: [846, 246], Q: [1242, 246], Z: [846, 393], 3: [1110, 540] },
  },
  {
    screen: [851, 393, 2.75],
    rocker: [232, 540, 70],
    mouse: [1328, 540, 10],
    mouseScroller: [728, 406],
    keys: { mouse_left: [848, 272] },
  },
])(
  'a game without a layout gets one that fits a screen of $screen',
  ({ screen, keys, ...rest }) => {
    const { keyList, ...mapping } = defaultMappingData(...(screen as [number, number, number]));
    for (const [name, place] of Object.entries(rest))
      expect(Object.values(mapping[name as keyof typeof mapping] ?? {})).toEqual(place);
    const placed = Object.fromEntries(keyList.map(({ keyCode, x, y }) => [keyCode.name, [x, y]]));
    expect(placed).toMatchObject(keys);
    expect(keyList).toHaveLength(10);
  },
);

const key = '{"keyCode":{"code":26,"name":"W"},"x":1,"y":2,"keyType":"normal"}';
const rocker = '{"x":1,"y":2,"radius":3}';
const mapping = `{"rocker":${rocker},"mouse":null,"mouseScroller":{"x":1,"y":2},"keyList":[${key}]}`;
const tap = '{"x":1,"y":2,"interval":100}';
const macro = `{"key":{"code":36,"name":"G1"},"points":[${tap}],"name":"","desc":"","enabled":true}`;
const configures = `{"appId":"a.b","current":0,"mappingList":[${mapping}],"macroList":[${macro}],"gameName":"Gé"}`;

test("a game's layouts keep their exact text", () => {
  expect(JSON.stringify(readKeyboardConfigures(configures))).toBe(configures);
  const terse = configures.replace(',"keyType":"normal"', '').replace(',"enabled":true', '');
  expect(JSON.stringify(readKeyboardConfigures(terse))).toBe(
    configures.replace('"enabled":true', '"enabled":null'),
  );
});

test.each([
  '',
  'null',
  '[]',
  '{"appId":"a.b"}',
  configures.replace('"a.b"', '""'),
  configures.replace('"current":0', '"current":1'),
  configures.replace(`[${macro}]`, 'null'),
  configures.replace(`[${key}]`, '{}'),
  configures.replace('"x":1', '"x":"1"'),
  configures.replace('"x":1', '"x":null'),
])('%s counts as no layouts', (text) => {
  expect(() => readKeyboardConfigures(text)).toThrow();
});
