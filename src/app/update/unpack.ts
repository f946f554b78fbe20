import { unzipSync } from 'fflate';
import { files } from '../../plugins/phone/files';
import { Log } from '../kit/log';
import { Refusal } from './installation';

const DIRECTORY_END = 0x06054b50;
const DIRECTORY_END_LENGTH = 22;
const ENTRY_LENGTH = 46;

/** The checksum of a file in an archive. */
function crc32(bytes: Uint8Array) {
  let rest = -1;
  for (const byte of bytes) {
    rest ^= byte;
    for (let bit = 0; bit < 8; bit++) rest = (rest >>> 1) ^ (rest & 1 && 0xedb88320);
  }
  return ~rest >>> 0;
}

/** The files of an archive by their names. Fails where one differs from its checksum. */
function unzip(archive: Uint8Array) {
  const view = new DataView(archive.buffer, archive.byteOffset, archive.length);
  let end = archive.length - DIRECTORY_END_LENGTH;
  while (view.getUint32(end, true) !== DIRECTORY_END) end--;
  let entry = view.getUint32(end + 16, true);
  const sums = new Map<string, number>();
  const entries = unzipSync(archive, {
    // Is asked about each file in the order of the directory.
    filter({ name }) {
      sums.set(name, view.getUint32(entry + 16, true));
      const lengths = [28, 30, 32].map((at) => view.getUint16(entry + at, true));
      entry += lengths.reduce((sum, length) => sum + length, ENTRY_LENGTH);
      return true;
    },
  });
  const files = Object.entries(entries);
  const damaged = files.find(([name, bytes]) => crc32(bytes) !== sums.get(name));
  if (damaged) throw new Error(`${damaged[0]} is damaged`);
  return files;
}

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
    for (const [name, bytes] of unzip(await files.read(archive))) {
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
