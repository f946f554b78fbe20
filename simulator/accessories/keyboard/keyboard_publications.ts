import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { lowFirst } from '../two_bytes';
import { keyboardUpdates } from './keyboard_updates';

const LENGTH = 4800;
const HEADER = 16;

/** The header holds the length in words of four bytes; behind it comes the image itself. */
function keyboardImage(title: string, seed: number) {
  const bytes = new Uint8Array(LENGTH);
  bytes.set(lowFirst(LENGTH / 4), 6);
  bytes.set(image(title, seed, LENGTH - HEADER), HEADER);
  return bytes;
}

const images = keyboardUpdates.map(({ target, version, file }, index) => [
  `/updates/${file}`,
  () => keyboardImage(`${target} ${version}`, 40 + index),
]);

export default { files: Object.fromEntries(images) } satisfies Publications;
