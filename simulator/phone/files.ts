/*
 * Answers the app's file calls from the phone's disk, with two fixed folder paths. Reading and
 * measuring share a helper that rejects when the path holds nothing, while the existence check
 * asks the disk itself and so answers false.
 */
import type { FileMethods } from '../../src/plugins/phone/files';
import type { SimulatedPhone } from './simulated_phone';

/** The app's own folders on the phone. */
export function serveFiles(phone: SimulatedPhone) {
  const { disk } = phone;
  const read = async (path: string) => {
    const bytes = await disk.read(path);
    if (!bytes) throw new Error(`No such file: ${path}`);
    return bytes;
  };

  phone.serve<FileMethods>('phone/files', {
    documentsDirectory: () => '/documents',
    temporaryDirectory: () => '/temporary',
    read,
    write: ({ path, bytes }) => disk.change(path, () => bytes),
    append: ({ path, bytes }) =>
      disk.change(path, (old = new Uint8Array()) => {
        // Three old bytes and two new ones give five, the new ones from index 3; a missing file
        // counts as empty.
        const joined = new Uint8Array(old.length + bytes.length);
        joined.set(old);
        joined.set(bytes, old.length);
        return joined;
      }),
    delete: (path) => disk.delete(path),
    exists: async (path) => (await disk.read(path)) !== undefined,
    length: async (path) => (await read(path)).length,
  });
}
