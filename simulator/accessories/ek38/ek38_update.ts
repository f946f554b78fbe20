/*
 * Holds the firmware offered to the EK38, for its earbuds and publications alike.
 */
import type { Update } from '../../backends/publications';

export const ek38Update: Update = {
  target: 'Tws-Earphone-EK38',
  version: 'EK38220608V0',
  file: 'ek38.zip',
  isOffered: true,
};
