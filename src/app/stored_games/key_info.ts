/** A key by the code that the keyboard knows it by, and by its name in layouts. */
export interface KeyCode {
  readonly code: number;
  readonly name: string;
}

/** All keys that a layout can place; the third column is what their pictures are called. */
const keys: [name: string, code: number, picture: string][] = [
  ['W', 26, 'w'],
  ['A', 4, 'a'],
  ['S', 22, 's'],
  ['D', 7, 'd'],
  ['Esc', 41, 'esc'],
  ['F1', 58, 'f1'],
  ['F2', 59, 'f2'],
  ['F3', 60, 'f3'],
  ['F4', 61, 'f4'],
  ['F5', 62, 'f5'],
  ['~', 53, 'wave'],
  ['1', 30, 'num1'],
  ['2', 31, 'num2'],
  ['3', 32, 'num3'],
  ['4', 33, 'num4'],
  ['5', 34, 'num5'],
  ['6', 35, 'num6'],
  ['Tab', 43, 'tab'],
  ['Q', 20, 'q'],
  ['E', 8, 'e'],
  ['R', 21, 'r'],
  ['T', 23, 't'],
  ['Caps', 57, 'cap'],
  ['F', 9, 'f'],
  ['G', 10, 'g'],
  ['Shift', 225, 'shift'],
  ['Z', 29, 'z'],
  ['X', 27, 'x'],
  ['C', 6, 'c'],
  ['V', 25, 'v'],
  ['B', 5, 'b'],
  ['Ctl', 224, 'ctr'],
  ['Alt', 226, 'alt'],
  ['space', 44, 'space'],
  ['G1', 36, 'g1'],
  ['G2', 37, 'g2'],
  ['G3', 38, 'g3'],
  ['G4', 39, 'g4'],
  ['mouse_left', 240, 'mouse_left'],
  ['mouse_right', 241, 'mouse_right'],
  ['mouse_roller', 247, 'mouse_scroll'],
  ['side_bottom', 243, 'side_bottom'],
  ['side_top', 244, 'side_top'],
  ['mouse', 254, 'mouse'],
];

const infos = keys.map(([name, code, picture]) => ({
  keyCode: { code, name } satisfies KeyCode,
  normalImage: `btn_${picture}_normal`,
  innerImage: `btn_${picture}_inner`,
}));

function find(wanted: string | number | undefined) {
  const info = infos.find(({ keyCode }) => keyCode.name === wanted || keyCode.code === wanted);
  if (!info) throw new Error(`No key ${wanted}`);
  return info;
}

/** The key table. Both ways throw for a key that it doesn't have. */
export const KeyInfo = {
  fromName: (name?: string) => find(name),
  fromCode: (code: number) => find(code),
  has: (code: number) => infos.some(({ keyCode }) => keyCode.code === code),
};
