import { expect, test, vi } from 'vitest';
import type { Device } from '../pad/devices';
import { MacroDraft } from './macro_draft';
import { rowsOf } from './macro_row';

const newMacro = {
  id: -1,
  inUse: false,
  runKey: 23,
  runKeyName: 'M1',
  isRepeat: 0,
  repeatTime: 100,
  macroName: '',
  macroJson: '',
};
const [A, LB, SELECT, START] = [0, 6, 10, 11] as const;

const open = (macroJson = '', maxRows = 16, device: Device = 'devPrismo2') => {
  const onChange = vi.fn<MacroDraft['onChange']>();
  const draft = new MacroDraft({ ...newMacro, macroJson }, device, maxRows, onChange);
  /** The rows that the pad runs. */
  const running = () => rowsOf(onChange.mock.lastCall?.[0].macroJson ?? '').map(textOf);
  return { draft, onChange, running };
};
const textOf = ({ keyText, duration, interval, showInterval }: MacroDraft['rows'][number]) =>
  `${keyText} ${duration}${showInterval ? ` ${interval}` : ''}`;

test('the pad runs each finished change, but no row that is only added', () => {
  const { draft, onChange, running } = open();
  draft.add(0);
  draft.add(0);
  expect(draft.rows.map(textOf)).toEqual(['NIL 200 100', 'NIL 200 100', 'NIL 200']);
  expect(onChange).not.toHaveBeenCalled();
  draft.setKeys(1, [LB, A]);
  expect(running()).toEqual(['NIL 200 100', 'LB+A 200 100', 'NIL 200']);
  draft.setRows({ duration: 40 }, 0);
  draft.setRows({ interval: 0 });
  draft.remove(2);
  expect(running()).toEqual(['NIL 40 0', 'LB+A 200']);
  draft.clear();
  draft.set({ isRepeat: 3 });
  expect(onChange).toHaveBeenLastCalledWith(expect.objectContaining({ isRepeat: 3 }));
  expect([running(), draft.rows.map(textOf)]).toEqual([['NIL 40 0', 'LB+A 200'], ['NIL 200']]);
  expect(rowsOf(draft.whole.macroJson).map(textOf)).toEqual(['NIL 200']);
});

test.each<[Device, names: string[]]>([
  ['devPrismo2', ['LB', 'Select', 'Start']],
  ['devPrismo2Lite', ['LB', '➖', '➕']],
])('a macro for %s keeps the names that stand on its keys', (device, names) => {
  const { draft } = open('', 16, device);
  draft.setKeys(0, [LB, SELECT, START]);
  expect(rowsOf(draft.whole.macroJson)).toMatchObject([
    { keyNameList: names, keyText: names.join('+') },
  ]);
});

test('a macro has at least one row, and no more than the pad can take', () => {
  const { draft, onChange } = open('', 3);
  draft.remove(0);
  expect(onChange).not.toHaveBeenCalled();
  for (let count = 0; count < 5; count++) draft.add(0);
  expect(draft.rows).toHaveLength(3);
});

test('a stored macro runs as soon as it is opened, and one that nobody can read begins anew', () => {
  const { draft } = open();
  draft.setKeys(0, [A]);
  expect(open(draft.whole.macroJson).running()).toEqual(['A 200']);
  for (const macroJson of ['[]', '["{}"]', '{']) {
    const { draft, onChange } = open(macroJson);
    expect([draft.isBroken, draft.rows.map(textOf)]).toEqual([true, ['NIL 200']]);
    expect(onChange).not.toHaveBeenCalled();
  }
});
