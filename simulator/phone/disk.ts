/** Where files rest. Changes take place whole, one after another. */
export interface Disk {
  read(path: string): Promise<Uint8Array | undefined>;
  change(path: string, change: (bytes?: Uint8Array) => Uint8Array): Promise<void>;
  /** Removes the file, or all files in the folder. */
  delete(path: string): Promise<void>;
}

export function memoryDisk(): Disk {
  const files = new Map<string, Uint8Array>();
  return {
    read: async (path) => files.get(path)?.slice(),
    change: async (path, change) => void files.set(path, change(files.get(path)).slice()),
    async delete(path) {
      for (const name of files.keys())
        if (name === path || name.startsWith(`${path}/`)) files.delete(name);
    },
  };
}

/** The files in the browser's database. Where it keeps none, they last until the page is left. */
export function browserDisk(): Disk {
  let opening: Promise<Disk> | undefined;
  const disk = () => {
    opening ??= openDatabase().then(databaseDisk, memoryDisk);
    return opening;
  };
  return {
    read: async (path) => (await disk()).read(path),
    change: async (path, change) => (await disk()).change(path, change),
    delete: async (path) => (await disk()).delete(path),
  };
}

function openDatabase() {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('phone', 1);
    request.onupgradeneeded = () => request.result.createObjectStore('files');
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

function databaseDisk(database: IDBDatabase): Disk {
  /** Runs work on the files; answers its result once everything is kept. */
  const transact = <T>(mode: IDBTransactionMode, work: (files: IDBObjectStore) => IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      const transaction = database.transaction('files', mode);
      const request = work(transaction.objectStore('files'));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });

  return {
    read: (path) => transact('readonly', (files) => files.get(path)),
    async change(path, change) {
      await transact('readwrite', (files) => {
        const old = files.get(path);
        old.onsuccess = () => files.put(change(old.result), path);
        return old;
      });
    },
    async delete(path) {
      await transact('readwrite', (files) => {
        files.delete(path);
        return files.delete(IDBKeyRange.bound(`${path}/`, `${path}/\uffff`));
      });
    },
  };
}
