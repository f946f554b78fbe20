import { expect, test } from 'vitest';
import { Util } from '../kit/util';
import { chosenFan, fanModeToSend, selectedTile } from './cooler_fan_modes';
import { coolerTypeOf } from './cooler_types';

/** The fan mode that a cooler reports, and the choice marked for it on its page and on its card. */
type Marks = Record<number, [page: number | undefined, card: number]>;

test.each<[name: string, tiles: number[], Marks]>([
  ['Chillvane Plus', [250, 45, 20], { 45: [45, 45], 20: [20, 20], 50: [undefined, 250] }],
  ['Chillvane 2Pro', [250, 45, 20], { 250: [250, 250], 20: [20, 20], 50: [20, 250] }],
  ['Chillvane 3Pro', [80, 250], { 250: [250, 250], 64: [80, 80], 0: [80, 80] }],
  ['Gripfrost 3Pro', [91, 50, 250], { 50: [50, 50], 250: [250, 250], 45: [undefined, 91] }],
  ['Gripfro', [91, 50, 250], { 91: [91, 91] }],
  ['Chillvane 4pro', [45, 20, 250], { 45: [45, 45], 91: [undefined, 45] }],
])('a %s offers the fan modes %j and marks the reported one', (name, tiles, marks) => {
  const { fan } = coolerTypeOf(Util.getVKDeviceType(`Varnel Kite ${name}`));
  for (const [reported, [page, card]] of Object.entries(marks)) {
    expect([reported, chosenFan(fan, Number(reported))?.mode]).toEqual([reported, page]);
    expect([reported, tiles[selectedTile(fan, Number(reported))]]).toEqual([reported, card]);
    // The level that was set on the slider stays when its tile is tapped again.
    const sent = tiles.map((mode) =>
      name === 'Chillvane 3Pro' && mode === card ? undefined : mode,
    );
    expect(tiles.map((_, tile) => fanModeToSend(fan, Number(reported), tile))).toEqual(sent);
  }
  expect(chosenFan(fan, -1)).toBeUndefined();
});
