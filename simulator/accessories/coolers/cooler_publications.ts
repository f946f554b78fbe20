import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { coolerTypes, updatesOf } from './cooler_types';

const images = coolerTypes
  .flatMap(updatesOf)
  .map(({ target, version, file }, index) => [
    `/updates/${file}`,
    () => image(`${target} ${version}`, 20 + index, 20_000),
  ]);

export default { files: Object.fromEntries(images) } satisfies Publications;
