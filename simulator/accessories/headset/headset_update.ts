import type { Update } from '../../backends/publications';

export const headsetUpdate: Update = {
  target: 'headset',
  version: 'EK360100V6',
  file: 'headset.bin',
};
