import { S } from './s';

/** The texts by which models name devices and tell chosen effects, speeds and modes apart. */
export const I18tUtil = {
  keyboardTitle: () => S.keyboardTitle,
  vkKeyboardName: () => S.homeKeyboardTitle,
  headsetTitle: () => S.headsetTitle,
  vkHeadsetName: () => S.headsetTitleCard,
  coolerTitle: () => S.coolerConnectTitle,
  vkAiCoolerName: () => S.aiCoolerKuangTitle,
  vkCoolerName: () => S.coolerDisconnectTitle,
  vkGamePad3LName: () => S.gamingGamePad3l,
  vkGamePadName: () => S.vkGamepadName,
  LASTESTVERSION: () => S.currentVersion,

  HEADSET_PLAY_MUSIC_MODE: () => S.headsetPlayMusicMode,
  HEADSET_PLAY_GAMING_MODE: () => S.headsetPlayGamingMode,

  LIGHT_SPEED_SLOW: () => S.lightEffectSpeedSlow,
  LIGHT_SPEED_MID: () => S.lightEffectSpeedMid,
  LIGHT_SPEED_FAST: () => S.lightEffectSpeedFast,

  FULL_COLOR: () => S.lightEffectColor1,
  ONE_COLOR: () => S.lightEffectColor2,
  TWO_COLOR: () => S.lightEffectColor3,
  THREE_COLOR: () => S.lightEffectColor4,
  COLORFUL: () => S.lightEffectColor5,

  PRISMO: () => S.lightEffectColorMode1,
  BREATHING: () => S.lightEffectColorMode2,
  FLOWING: () => S.lightEffectColorMode3,
  TWINKLING: () => S.lightEffectColorMode4,
  WHIRLING: () => S.lightEffectColorMode5,
  CUSTOMIZE: () => S.lightEffectColorMode6,
  AIMode: () => S.lightEffectColorMode7,
  OFF: () => S.lightEffectColorMode8,
  WESOME: () => S.lightEffectColorMode9,

  coolerTimeOff0: () => S.cooler_time_off_0,
  coolerTimeOff30: () => S.cooler_time_off_30,
  coolerTimeOff60: () => S.cooler_time_off_60,
  coolerTimeOff120: () => S.cooler_time_off_120,
  coolerTimeOff180: () => S.cooler_time_off_180,
  coolerTimeOffCustom: () => S.cooler_time_off_custom,
};
