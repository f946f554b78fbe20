import { asList, type Fields, readWhole } from '../../app/web/record';

const rowFields = {
  index: 'number',
  keyText: 'string',
  mapList: 'string',
  keyNameList: 'string',
  duration: 'number',
  interval: 'number',
  showUpLine: 'boolean',
  showDownLine: 'boolean',
  showInterval: 'boolean',
  showAdd: 'boolean',
} as const;
type StoredRow = Required<Fields<typeof rowFields>>;

/** A step of a macro: keys that are held together, and a rest. */
export interface MacroRow extends Omit<StoredRow, 'mapList' | 'keyNameList'> {
  /** The numbers of the keys and of the sticks' directions. */
  mapList: number[];
  keyNameList: string[];
}

/** The longest time of a step, in milliseconds. */
const MAX_TIME = 32_000;

const listOf = <T>(text: string, type: 'number' | 'string') => {
  const list = asList(JSON.parse(text));
  if (!list.every((item) => typeof item === type)) throw new TypeError(`Not only ${type}s`);
  return list as T[];
};

function readRow(text: unknown): MacroRow {
  const row = readWhole(JSON.parse(String(text)), rowFields);
  if (Math.max(row.duration, row.interval) > MAX_TIME) throw new RangeError('A step is too long');
  return {
    ...row,
    mapList: listOf(row.mapList, 'number'),
    keyNameList: listOf(row.keyNameList, 'string'),
  };
}

/** Reads the steps of a macro, which may come from anyone. Fails when there is one that no pad can take. */
export const rowsOf = (macroJson: string) =>
  macroJson ? asList(JSON.parse(macroJson)).map(readRow) : [];

/** Each list, each row and all of them together are a JSON text of their own. */
export const macroJsonOf = (rows: MacroRow[]) =>
  JSON.stringify(
    rows.map((row) =>
      JSON.stringify({
        ...row,
        mapList: JSON.stringify(row.mapList),
        keyNameList: JSON.stringify(row.keyNameList),
      }),
    ),
  );
