/*
 * Publishes one made-up firmware image for the gamepad, under the file name its update gives.
 */
import { image } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { gamepadUpdate } from './gamepad_update';

export default {
  files: {
    [`/updates/${gamepadUpdate.file}`]: () => image(`gamepad ${gamepadUpdate.version}`, 19, 20_000),
  },
} satisfies Publications;
