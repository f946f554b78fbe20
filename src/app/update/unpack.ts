import { unzipSync } from 'fflate';
import { files } from '../../plugins/phone/files';
import { Log } from '../kit/log';
import { Refusal } from './installation';

const leavesFolder = (name: string) => name.startsWith('/') || name.split('/').includes('..');

/**
 * Writes the files of an archive beside it. Answers where those lie that are needed: of several for
 * the same part, the last.
 */
export async function unpack<Part extends string>(
  archive: string,
  parts: Part[],
  partOf: (name: string) => Part | undefined,
) {
  const found: Partial<Record<Part, string>> = {};
  try {
    const folder = archive.slice(0, archive.lastIndexOf('/') + 1);
    for (const [name, bytes] of Object.entries(unzipSync(await files.read(archive)))) {
      if (leavesFolder(name)) continue;
      if (!name.endsWith('/')) await files.write(folder + name, bytes);
      const part = partOf(name);
      if (part) found[part] = folder + name;
    }
    if (parts.every((part) => found[part])) return found as Record<Part, string>;
  } catch (error) {
    Log.i('unpack', error);
  }
  throw new Refusal('firmware_decode_failed');
}
