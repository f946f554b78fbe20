import type { Database, Outcome, Statement } from './database';

/**
 * What the worker answers to each list of statements, in the order they came. When the browser has
 * cleared its file, it has carried none out, and can't open another one.
 */
export type Answer = { outcomes: Outcome[] } | { failure: string } | 'cleared';

interface Question {
  statements: Statement[];
  resolve(outcomes: Outcome[]): void;
  reject(error: Error): void;
}

/** The database in the worker that has the file. */
export function workerDatabase(): Database {
  const asked: Question[] = [];
  let worker = begin();

  function begin() {
    const worker = new Worker(new URL('./sqlite_worker.ts', import.meta.url), { type: 'module' });
    worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      if (data === 'cleared') return beginAnew();
      const question = asked.shift();
      if ('outcomes' in data) question?.resolve(data.outcomes);
      else question?.reject(new Error(data.failure));
    };
    worker.onerror = ({ message }) => {
      for (const question of asked.splice(0)) question.reject(new Error(message));
    };
    return worker;
  }

  function beginAnew() {
    worker.terminate();
    worker = begin();
    for (const { statements } of asked) worker.postMessage(statements);
  }

  return {
    run: (statements) =>
      new Promise((resolve, reject) => {
        asked.push({ statements, resolve, reject });
        worker.postMessage(statements);
      }),
    close: () => worker.terminate(),
  };
}
