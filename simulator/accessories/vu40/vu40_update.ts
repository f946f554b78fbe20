/*
 * Names the update that the earbuds offer and its file.
 */
import type { Update } from '../../backends/publications';

export const vu40Update: Update = {
  target: 'Tws-Earphone-VU40',
  version: 'VU40220815V0',
  file: 'vu40.bin',
};
