import type { Database, Outcome } from './database';

/** What the worker answers to each list of statements, in the order they came. */
export type Answer = { outcomes: Outcome[] } | { failure: string; isLost: boolean };

interface Question {
  resolve(outcomes: Outcome[]): void;
  reject(error: Error): void;
}

/** The database in the worker that has the file, which says when it has lost that: another can be opened then. */
export function workerDatabase(lose: () => void): Database {
  const worker = new Worker(new URL('./sqlite_worker.ts', import.meta.url), { type: 'module' });
  const asked: Question[] = [];
  let end: Error | undefined;
  const giveUp = (reason: string) => {
    end = new Error(reason);
    worker.terminate();
    lose();
    for (const question of asked.splice(0)) question.reject(end);
  };
  worker.onmessage = ({ data }: MessageEvent<Answer>) => {
    if ('outcomes' in data) asked.shift()?.resolve(data.outcomes);
    else if (data.isLost) giveUp(data.failure);
    else asked.shift()?.reject(new Error(data.failure));
  };
  worker.onerror = ({ message }) => giveUp(message);
  return {
    run: (statements) =>
      new Promise((resolve, reject) => {
        if (end) return reject(end);
        asked.push({ resolve, reject });
        worker.postMessage(statements);
      }),
    close: () => worker.terminate(),
  };
}
