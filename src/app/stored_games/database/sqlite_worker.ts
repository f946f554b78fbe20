import type { SAHPoolUtil } from '@sqlite.org/sqlite-wasm';
import { isDamaged, mend } from './damage';
import type { Database, Statement } from './database';
import { bringUpToDate } from './schema';
import { memoryDatabase, serve, sqlite } from './sqlite';
import type { Answer } from './worker_database';

const FILE = 'game_list.db';
const FOLDER = '.games';

/** How many files SQLite needs at once. */
const ROOM = 3;

/** Milliseconds that another page may need to finish its work with the file. */
const PATIENCE = 10_000;

/** The file, while this page has it. */
interface OpenFile extends Database {
  giveBack?(): void;
}

/** Here a page says that it wants the file. Whoever has it gives it back after the work at hand. */
const pages = new BroadcastChannel(FILE);

const keepsFiles = async () =>
  (await navigator.storage?.getDirectory?.().catch(() => undefined)) !== undefined;

const take = () =>
  new Promise<OpenFile>((resolve, reject) => {
    const signal = AbortSignal.timeout(PATIENCE);
    const turn = navigator.locks.request(FILE, { signal }, async () => {
      const folder = await openFolder();
      try {
        const connection = await connect(folder);
        await new Promise<void>((giveBack) => resolve({ ...serve(connection), giveBack }));
        connection.close();
      } finally {
        folder.pauseVfs();
      }
    });
    turn.catch(reject);
    pages.postMessage('wanted');
  });

async function openFolder() {
  const { installOpfsSAHPoolVfs } = await sqlite();
  const folder = await installOpfsSAHPoolVfs({
    directory: FOLDER,
    initialCapacity: ROOM,
    // Else it would delete all files when it can't open one.
    preserveOnInitFailure: true,
  });
  await folder.unpauseVfs();
  // An app that has ended while it made room for the first time has left less.
  await folder.reserveMinimumCapacity(ROOM);
  return folder;
}

/** Opens the file. One that is damaged begins anew, with all that can be read of it. */
async function connect(folder: SAHPoolUtil) {
  const sqlite3 = await sqlite();
  const connection = new folder.OpfsSAHPoolDb(`/${FILE}`);
  try {
    if (isDamaged(connection)) mend(connection, sqlite3);
    bringUpToDate(connection);
    return connection;
  } catch (error) {
    connection.close();
    throw error;
  }
}

let file: OpenFile | undefined;
let work = Promise.resolve();

/** Whether the browser has cleared the file. It tells nobody, and what is written there then is lost. */
async function isCleared() {
  if (!file?.giveBack) return false;
  const root = await navigator.storage.getDirectory();
  return root.getDirectoryHandle(FOLDER).then(
    () => false,
    () => true,
  );
}

pages.onmessage = () => {
  work = work.then(() => {
    if (!file?.giveBack) return;
    file.giveBack();
    file = undefined;
  });
};

addEventListener('message', ({ data }: MessageEvent<Statement[]>) => {
  work = work.then(async () => {
    const answer = (answer: Answer) => postMessage(answer);
    try {
      if (await isCleared()) return answer('cleared');
      // Browsers keep files only for pages that came over a safe connection, and some not in private.
      file ??= await ((await keepsFiles()) ? take() : memoryDatabase());
      answer({ outcomes: await file.run(data) });
    } catch (error) {
      answer({ failure: String(error) });
    }
  });
});
