import type { RouteName } from '../kit/navigation/navigation';
import { DeviceKind } from '../kit/util';
import type { MessageKey } from '../text/s';

/** What the pages and sheets that all earbuds share show of one family. */
export interface EarbudFamily {
  /** The product's name, the same in every language. */
  name: string;
  /** By which the connection page orders its products. */
  type: number;
  picture: string;
  /** While the connect sheet searches, if that isn't the same. */
  searchedPicture?: string;
  home: RouteName;
  /** The menu of the home page. */
  menu: { label: MessageKey; page: RouteName }[];
  /** What the earbuds call noise reduction, normal and transparent. */
  noiseModes?: readonly [reduction: number, normal: number, transparent: number];
  /** The connect sheet names the product only once it has found it. */
  isNamedWhenFound?: boolean;
  isNew?: boolean;
  /** Carries the logo of the music service on its green ground. */
  isCoBranded?: boolean;
  /** The connect sheet shows what the earbuds advertise of their batteries. */
  showsDetail?: boolean;
}

export const earbudFamilies = {
  ek38: {
    name: 'Varnel Kite Tonelet',
    type: DeviceKind.tonelet,
    picture: 'tws_earphone_black',
    home: 'twsEarphone',
    menu: [{ label: 'advanceDialogSetting', page: 'twsEarphoneAdvanced' }],
    isNamedWhenFound: true,
  },
  vu40: {
    name: 'Varnel Kite Tonelet Pro',
    type: DeviceKind.toneletPro,
    picture: 'tws_nr_earphone_black',
    home: 'twsNrEarphone',
    menu: [
      { label: 'advanceDialogSetting', page: 'twsNrEarphoneAdvanced' },
      { label: 'ek_40_eq_check_fit', page: 'twsNrEarphoneDetection' },
    ],
    noiseModes: [0, 1, 2],
    isNamedWhenFound: true,
  },
  ek41: {
    name: 'Varnel Kite Tonelet SE',
    type: DeviceKind.toneletSE,
    picture: 'tws_ek41_earphone',
    home: 'twsEK41Earphone',
    menu: [{ label: 'advanceDialogSetting', page: 'twsEK41EarphoneAdvanced' }],
    noiseModes: [1, 0, 2],
  },
  ek44: {
    name: 'Varnel Kite Tonelet Plus',
    type: DeviceKind.toneletPlus,
    picture: 'EK44_product_detail',
    searchedPicture: 'ek44_product_white',
    home: 'twsEK44Earphone',
    menu: [
      { label: 'advanceDialogSetting', page: 'twsEK44EarphoneAdvanced' },
      { label: 'operation_instructions', page: 'twsEK44EarphoneInstruction' },
    ],
    noiseModes: [2, 1, 3],
    isNew: true,
    isCoBranded: true,
    showsDetail: true,
  },
  ek50: {
    name: 'Varnel Kite Tonelet Max',
    type: DeviceKind.toneletMax,
    picture: 'tws_ek50_earphone',
    home: 'twsEK50Earphone',
    menu: [
      { label: 'advanceDialogSetting', page: 'twsEK50EarphoneAdvanced' },
      { label: 'operation_instructions', page: 'twsEK50EarphoneInstruction' },
    ],
    noiseModes: [1, 0, 2],
    isNew: true,
    isCoBranded: true,
  },
} satisfies Record<string, EarbudFamily>;
