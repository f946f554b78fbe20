export type Value = string | number | null;

/** One statement, its values bound to its question marks. */
export interface Statement {
  sql: string;
  values?: Value[];
}

export interface Outcome {
  rows: Record<string, unknown>[];
  /** How many rows an insert, update or delete touched. */
  changes: number;
  /** The number of the row inserted last. */
  lastId: number;
}

/** The open database. Statements run one at a time, in the order they are given. */
export interface Database {
  run(statement: Statement): Promise<Outcome>;
  close?(): void;
}
