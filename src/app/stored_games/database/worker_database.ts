import type { Database, Outcome } from './database';

/** What the worker answers to each list of statements, in the order they came. */
export type Answer = { outcomes: Outcome[] } | { failure: string };

interface Question {
  resolve(outcomes: Outcome[]): void;
  reject(error: Error): void;
}

/** The database in the worker that has the file. */
export function workerDatabase(): Database {
  const worker = new Worker(new URL('./sqlite_worker.ts', import.meta.url), { type: 'module' });
  const asked: Question[] = [];
  worker.onmessage = ({ data }: MessageEvent<Answer>) => {
    const question = asked.shift();
    if ('outcomes' in data) question?.resolve(data.outcomes);
    else question?.reject(new Error(data.failure));
  };
  worker.onerror = ({ message }) => {
    for (const question of asked.splice(0)) question.reject(new Error(message));
  };
  return {
    run: (statements) =>
      new Promise((resolve, reject) => {
        asked.push({ resolve, reject });
        worker.postMessage(statements);
      }),
    close: () => worker.terminate(),
  };
}
