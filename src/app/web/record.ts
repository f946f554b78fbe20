import { Log } from '../kit/log';

interface Values {
  string: string;
  number: number;
  boolean: boolean;
}

type Shape = Record<string, keyof Values>;
export type Fields<S extends Shape> = { [Name in keyof S]?: Values[S[Name]] };

export function asObject(value: unknown): Record<string, unknown> {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    throw new TypeError('Not a JSON object');
  return value as Record<string, unknown>;
}

export function asList(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new TypeError('Not a list');
  return value;
}

/** Reads the rows of a list. One that can't be read hides no other, but the list fails if none can. */
export function readRows<Row>(value: unknown, read: (row: unknown) => Row): Row[] {
  const given = asList(value);
  const rows = given.flatMap((row) => {
    try {
      return [read(row)];
    } catch (error) {
      Log.i('readRows', error);
      return [];
    }
  });
  if (given.length && !rows.length) throw new TypeError('No row can be read');
  return rows;
}

/** Reads a record from outside: each field may be absent, but none of another type. */
export function readFields<S extends Shape>(value: unknown, shape: S): Fields<S> {
  const given = asObject(value);
  for (const [name, type] of Object.entries(shape))
    if (given[name] != null && typeof given[name] !== type)
      throw new TypeError(`${name} is no ${type}`);
  return readFitting(given, shape);
}

/** Reads a record that is only shown: a field of another type counts as absent. */
export function readFitting<S extends Shape>(value: unknown, shape: S): Fields<S> {
  const given = asObject(value);
  const fits = ([name, type]: [string, string]) => typeof given[name] === type;
  return Object.fromEntries(
    Object.entries(shape)
      .filter(fits)
      .map(([name]) => [name, given[name]]),
  ) as Fields<S>;
}

/** Reads a record that is of use only as a whole. */
export function readWhole<S extends Shape>(value: unknown, shape: S) {
  const fields = readFields(value, shape);
  for (const name of Object.keys(shape))
    if (!(name in fields)) throw new TypeError(`${name} is missing`);
  return fields as Required<Fields<S>>;
}
