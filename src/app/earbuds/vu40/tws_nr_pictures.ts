const pictures = ['tws_nr_earphone_white', 'tws_nr_earphone_black', 'tws_nr_earphone_space'];

/** The picture of a colour edition. */
export const twsNrPicture = (edition: number) => pictures[edition] ?? 'tws_nr_earphone_black';
