/*
 * Offers the firmware image under the path that the update's file name gives.
 */
import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { vu40Update } from './vu40_update';

export default {
  files: {
    [`/updates/${vu40Update.file}`]: () => image(`VU40 firmware ${vu40Update.version}`, 40),
  },
} satisfies Publications;
