import { once } from '../../kit/once';
import type { Outcome, Statement } from './database';
import { serve, sqlite } from './sqlite';
import type { Answer } from './worker_database';

const FILE = 'game_list.db';

/** The file, while this page has it. */
interface OpenFile {
  run(statement: Statement): Outcome;
  giveBack(): void;
}

/** Where the browser keeps the file. Pages never touch it without the lock. */
const drawer = once(async () => {
  const { installOpfsSAHPoolVfs } = await sqlite();
  return installOpfsSAHPoolVfs({
    directory: '.games',
    initialCapacity: 3,
    // The files of a page that is just closing can't be opened yet, but must stay.
    preserveOnInitFailure: true,
  });
});

/** Pages that want the file say so here; whoever has it gives it back after the work at hand. */
const pages = new BroadcastChannel(FILE);

const take = () =>
  new Promise<OpenFile>((resolve, reject) => {
    const turn = navigator.locks.request(
      FILE,
      { signal: AbortSignal.timeout(10_000) },
      async () => {
        const files = await (await drawer()).unpauseVfs();
        const connection = new files.OpfsSAHPoolDb(`/${FILE}`);
        const run = serve(connection);
        await new Promise<void>((release) => {
          resolve({
            run,
            giveBack() {
              connection.close();
              files.pauseVfs();
              release();
            },
          });
        });
      },
    );
    turn.catch(reject);
    pages.postMessage('wanted');
  });

let file: OpenFile | undefined;
let work = Promise.resolve();

pages.onmessage = () => {
  work = work.then(() => {
    file?.giveBack();
    file = undefined;
  });
};

addEventListener('message', ({ data }: MessageEvent<Statement>) => {
  work = work.then(async () => {
    const answer = (answer: Answer) => postMessage(answer);
    try {
      file ??= await take();
      answer({ outcome: file.run(data) });
    } catch (error) {
      answer({ failure: String(error) });
    }
  });
});
