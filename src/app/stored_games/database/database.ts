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

/** The open database. Lists of statements run one at a time, in the order they are given. */
export interface Database {
  /** Runs all statements or, if one fails, none. */
  run(statements: Statement[]): Promise<Outcome[]>;
  close?(): void;
}

/** Runs one statement. */
export type Run = (statement: Statement) => Promise<Outcome>;

/** Lets statements that belong together become one change. */
export function changes(database: Database) {
  let gathered: { statements: Statement[]; outcomes: Promise<Outcome[]> } | undefined;

  const run: Run = async (statement) => {
    const index = gathered ? gathered.statements.push(statement) - 1 : 0;
    const outcomes = await (gathered?.outcomes ?? database.run([statement]));
    return outcomes[index] as Outcome;
  };

  /** Keeps all that `work` begins to write before it returns, or nothing of it. */
  async function together<T>(work: () => Promise<T>[]) {
    const statements: Statement[] = [];
    let send = () => {};
    const outcomes = new Promise<Outcome[]>((resolve) => {
      send = () => resolve(database.run(statements));
    });
    gathered = { statements, outcomes };
    let written: Promise<T>[];
    try {
      written = work();
    } finally {
      gathered = undefined;
    }
    send();
    return Promise.all(written);
  }

  return { run, together };
}
