import type { TwsNrEarphoneDevice } from './tws_nr_earphone_device';

const editions = ['white', 'black', 'space'];

/** The picture of one earbud in the colour of the pair. */
export const singleEarbud = ({ appearanceMode }: TwsNrEarphoneDevice, side: 'left' | 'right') =>
  `img_tws_nr_single_${editions[appearanceMode] ?? 'white'}_${side}`;
