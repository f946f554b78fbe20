import { earbudFamilies } from '../earbud_families';

const editions: Record<number, string> = {
  0: 'tws_nr_earphone_white',
  2: 'tws_nr_earphone_space',
};

/** The picture of a colour edition. */
export const twsNrPicture = (edition: number) => editions[edition] ?? earbudFamilies.vu40.picture;
