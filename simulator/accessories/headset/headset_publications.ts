import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { headsetUpdate } from './headset_update';

export default {
  files: { [`/updates/${headsetUpdate.file}`]: () => image('headset firmware 1.0.6', 36) },
} satisfies Publications;
