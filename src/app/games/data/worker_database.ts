import type { Database, Outcome } from './database';

/** What the worker answers to each statement, in the order they came. */
export type Answer = { outcome: Outcome } | { failure: string };

interface Question {
  resolve(outcome: Outcome): void;
  reject(error: Error): void;
}

/** The database in the worker that has the file. */
export function workerDatabase(): Database {
  const worker = new Worker(new URL('./sqlite_worker.ts', import.meta.url), { type: 'module' });
  const asked: Question[] = [];
  worker.onmessage = ({ data }: MessageEvent<Answer>) => {
    const question = asked.shift();
    if ('outcome' in data) question?.resolve(data.outcome);
    else question?.reject(new Error(data.failure));
  };
  worker.onerror = ({ message }) => {
    for (const question of asked.splice(0)) question.reject(new Error(message));
  };
  return {
    run: (statement) =>
      new Promise((resolve, reject) => {
        asked.push({ resolve, reject });
        worker.postMessage(statement);
      }),
    close: () => worker.terminate(),
  };
}
