import { Log } from '../../kit/log';
import type { Run, Value } from './database';

type Kind = 'text' | 'integer' | 'truth';

/** Which column keeps a field, and what it holds. Truth is kept as the texts "true" and "false". */
export type Columns<Row> = { [Field in keyof Row]-?: [column: string, kind: Kind] };

const kept = (value: unknown): Value =>
  typeof value === 'boolean' ? String(value) : ((value ?? null) as Value);

/** Reads a stored value; what is not of its column's kind is no value. */
const readers: Record<Kind, (value: unknown) => Value | boolean | undefined> = {
  text: (value) => (typeof (value ?? '') === 'string' ? ((value ?? '') as string) : undefined),
  integer: (value) => (typeof (value ?? 0) === 'number' ? ((value ?? 0) as number) : undefined),
  truth: (value) => (typeof (value ?? '') === 'string' ? value === 'true' : undefined),
};

/** A table whose rows are objects. Names go into the statements, values never do. */
export class Table<Row extends object> {
  constructor(
    private run: Run,
    private name: string,
    private columns: Columns<Row>,
  ) {}

  /** Keeps a new row, and answers its number. */
  async insert(row: Row, more: Record<string, Value> = {}) {
    const values = { ...this.valuesOf(row), ...more };
    const names = Object.keys(values);
    const { lastId } = await this.run({
      sql: `insert into ${this.name} (${names}) values (${names.map(() => '?')})`,
      values: Object.values(values),
    });
    return lastId;
  }

  /** Writes a row over those that match, and answers how many they were. */
  async update(row: Row, match: Partial<Row>) {
    const values = this.valuesOf(row);
    const where = this.where(match);
    const { changes } = await this.run({
      sql: `update ${this.name} set ${Object.keys(values).map((name) => `${name} = ?`)}${where.sql}`,
      values: [...Object.values(values), ...where.values],
    });
    return changes;
  }

  /** The matching rows, or undefined if there are none. A damaged row is left out. */
  async select(match: Partial<Row>, order = 'rowid') {
    const where = this.where(match);
    const names = Object.values<[string, Kind]>(this.columns).map(([name]) => name);
    const { rows } = await this.run({
      sql: `select ${names} from ${this.name}${where.sql} order by ${order}`,
      values: where.values,
    });
    const known = rows.map((stored) => this.read(stored)).filter((row) => row !== undefined);
    return known.length > 0 ? known : undefined;
  }

  async delete(match: Partial<Row>) {
    const { sql, values } = this.where(match);
    return (await this.run({ sql: `delete from ${this.name}${sql}`, values })).changes;
  }

  private valuesOf(row: Partial<Row>) {
    const fields = Object.entries(row).filter(([, value]) => value !== undefined);
    return Object.fromEntries(
      fields.flatMap(([field, value]) => {
        const column = this.columns[field as keyof Row];
        return column ? [[column[0], kept(value)]] : [];
      }),
    );
  }

  private where(match: Partial<Row>) {
    const values = this.valuesOf(match);
    const tests = Object.keys(values).map((name) => `${name} = ?`);
    return {
      sql: tests.length > 0 ? ` where ${tests.join(' and ')}` : '',
      values: Object.values(values),
    };
  }

  private read(stored: Record<string, unknown>) {
    const row: Record<string, unknown> = {};
    for (const [field, [name, kind]] of Object.entries<[string, Kind]>(this.columns)) {
      const value = readers[kind](stored[name]);
      if (value === undefined) {
        Log.i('Table', `${this.name}: a damaged row, ${name} holds ${stored[name]}`);
        return undefined;
      }
      row[field] = value;
    }
    return row as Row;
  }
}
