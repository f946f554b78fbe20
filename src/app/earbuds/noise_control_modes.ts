import { S } from '../text/s';

/** The tiles of a card on which noise is reduced, left alone or let through. */
export const noiseControlModes = () => [
  { modeName: S.ek_40_reduce_noise_model_1, modeIcon: 'icon_denoise' },
  { modeName: S.ek_40_reduce_noise_model_2, modeIcon: 'icon_normal' },
  { modeName: S.ek_40_reduce_noise_model_3, modeIcon: 'icon_fully' },
];
