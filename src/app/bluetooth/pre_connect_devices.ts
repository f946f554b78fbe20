import { I18tUtil } from '../text/i18t_util';
import { S } from '../text/s';

/** A product that the app can connect. */
export interface PreConnectDevice {
  deviceName: string;
  image: string;
  /** The code by which the app tells its products apart. */
  deviceType: number;
  isNewProductMark?: boolean;
  /** Carries the logo of the music service on its green ground. */
  isCoBranded?: boolean;
}

export interface PreConnectDeviceList {
  title: string;
  preDeviceList: PreConnectDevice[];
}

/** All products in their groups, the newest first. */
export const preConnectDeviceLists = (): PreConnectDeviceList[] => [
  {
    title: I18tUtil.vkGamePadName(),
    preDeviceList: [
      {
        deviceName: 'Gloam Heron',
        image: 'dev_gloam_heron',
        deviceType: 4,
        isNewProductMark: true,
      },
      { deviceName: 'Moss Wraith', image: 'dev_prismo_pro', deviceType: 3 },
      {
        deviceName: I18tUtil.vkGamePad3LName(),
        image: 'device_manager_left_gamepad_v3',
        deviceType: 2,
      },
    ],
  },
  {
    title: I18tUtil.vkCoolerName(),
    preDeviceList: [
      {
        deviceName: S.cooler_dov_4_pro_name,
        image: 'cooler_dov_4pro_bg',
        deviceType: 1007,
        isNewProductMark: true,
      },
      {
        deviceName: S.cooler_lite_4_pro_name,
        image: 'cooler_4pro_bg',
        deviceType: 1006,
        isNewProductMark: true,
      },
      { deviceName: S.cooler_4_pro_name, image: 'cooler_dov_3pro_bg', deviceType: 1005 },
      { deviceName: S.cooler_3_pro_name, image: 'cooler_3pro_bg', deviceType: 1003 },
      {
        deviceName: I18tUtil.vkAiCoolerName(),
        image: 'device_manager_cooler_ai',
        deviceType: 1002,
      },
      { deviceName: I18tUtil.coolerTitle(), image: 'device_manager_cooler', deviceType: 1001 },
    ],
  },
  {
    title: I18tUtil.vkHeadsetName(),
    preDeviceList: [
      {
        deviceName: 'Varnel Kite Tonelet Plus',
        image: 'EK44_product_detail',
        deviceType: 2005,
        isNewProductMark: true,
        isCoBranded: true,
      },
      {
        deviceName: 'Varnel Kite Tonelet Max',
        image: 'tws_ek50_earphone',
        deviceType: 2004,
        isNewProductMark: true,
        isCoBranded: true,
      },
      { deviceName: 'Varnel Kite Tonelet SE', image: 'tws_ek41_earphone', deviceType: 2003 },
      { deviceName: 'Varnel Kite Tonelet Pro', image: 'tws_nr_earphone_black', deviceType: 2002 },
      { deviceName: 'Varnel Kite Tonelet', image: 'tws_earphone_black', deviceType: 2001 },
      { deviceName: I18tUtil.headsetTitle(), image: 'device_manager_earphone', deviceType: 2000 },
    ],
  },
  {
    title: I18tUtil.vkKeyboardName(),
    preDeviceList: [
      { deviceName: I18tUtil.keyboardTitle(), image: 'device_manager_keyboard', deviceType: 3000 },
    ],
  },
];
