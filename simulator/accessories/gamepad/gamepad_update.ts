/*
 * Holds the firmware update for the gamepad, with its target, version and file.
 */
import type { Update } from '../../backends/publications';

export const gamepadUpdate: Update = {
  target: 'VK_HQ19',
  version: 'HQ19240110V1',
  file: 'VK_HQ19.bin',
};
