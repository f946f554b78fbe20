/*
 * Publishes a firmware file for each target, made only when asked for. Its title names the
 * product, which the earbuds compare before they install it.
 */
import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { newVersion, targets } from './low_energy_updates';

const images = Object.entries(targets).flatMap(([product, targets]) =>
  targets.map((target) => [
    `/updates/${target}.ufw`,
    () => image(`${product} firmware ${newVersion}`, target.length),
  ]),
);

export default { files: Object.fromEntries(images) } satisfies Publications;
