import { S } from '../../app/text/partner_s';
import type { Device } from './devices';

const UNKNOWN = 'Unknown';

const looks: { [Name in Device]?: { title: () => string; image: string; name: string } } = {
  devPrismo2: {
    title: () => S.gamepad_gp71,
    image: 'dev_prismo_pro',
    name: 'Varnel Kite Gamepad GP71',
  },
  devPrismo2Lite: {
    title: () => S.gamepad_gp72,
    image: 'dev_gloam_heron',
    name: 'GLOAM HERON',
  },
};

export const deviceNameTitle = (device: Device) => looks[device]?.title() ?? UNKNOWN;
export const deviceImageName = (device: Device) => looks[device]?.image ?? UNKNOWN;
/** As those who get a shared profile read it. */
export const deviceName = (device: Device) => looks[device]?.name ?? UNKNOWN;

/** Its two middle keys are called minus and plus, in place of Select and Start. */
export const isSwitchModel = (device: Device) => device === 'devPrismo2Lite';

/** A pad's keys have the same numbers in masks, key maps and macros. */
const keyNames: Record<number, () => string> = {
  0: () => S.key_A,
  1: () => S.key_B,
  2: () => S.key_C,
  3: () => S.key_X,
  4: () => S.key_Y,
  6: () => S.key_LB,
  7: () => S.key_RB,
  8: () => S.key_LT,
  9: () => S.key_RT,
  10: () => S.key_Select,
  11: () => S.key_Start,
  13: () => S.key_L3,
  14: () => S.key_R3,
  16: () => S.key_Dpad_up,
  17: () => S.key_Dpad_down,
  18: () => S.key_Dpad_left,
  19: () => S.key_Dpad_right,
  23: () => S.key_M1,
  24: () => S.key_M2,
  25: () => S.key_M3,
  26: () => S.key_M4,
  34: () => S.rightstick_left,
  35: () => S.rightstick_right,
  36: () => S.rightstick_up,
  37: () => S.rightstick_down,
  38: () => S.leftstick_left,
  39: () => S.leftstick_right,
  40: () => S.leftstick_up,
  41: () => S.leftstick_down,
  42: () => S.rightstick_left_up,
  43: () => S.rightstick_right_up,
  44: () => S.rightstick_left_down,
  45: () => S.rightstick_right_down,
  46: () => S.leftstick_left_up,
  47: () => S.leftstick_right_up,
  48: () => S.leftstick_left_down,
  49: () => S.leftstick_right_down,
};
export const gamePadKeyName = (id: number) => keyNames[id]?.();

const switchKeyNames: Record<number, string> = { 10: '➖', 11: '➕' };
/** The name of a key as a macro for this pad keeps it. */
export const stepKeyName = (device: Device, id: number) =>
  (isSwitchModel(device) && switchKeyNames[id]) || (gamePadKeyName(id) ?? '');

export const keyA = 1 << 0;
export const keyB = 1 << 1;
export const keyX = 1 << 3;
export const keyY = 1 << 4;
export const keyL1 = 1 << 6;
export const keyR1 = 1 << 7;
export const keyL2 = 1 << 8;
export const keyR2 = 1 << 9;
export const keyM1 = 1 << 23;
export const keyM2 = 1 << 24;
export const keyM3 = 1 << 25;
export const keyM4 = 1 << 26;

/** The axes of the sticks that are reversed. */
export const leftStickX = 1;
export const leftStickY = 2;
export const rightStickX = 16;
export const rightStickY = 32;

/** The keys of a keyboard by their usages, and the modifiers from 100 on. */
const keyboardNames = new Map([
  ...[...'ABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890'].map((name, index) => [4 + index, name] as const),
  [40, 'Enter'],
  [41, 'Esc'],
  [43, 'Tab'],
  [44, 'Space'],
  [53, '`'],
  [70, 'Print'],
  [79, 'Right'],
  [80, 'Left'],
  [81, 'Down'],
  [82, 'Up'],
  [100, 'Ctrl'],
  [101, 'Shift'],
  [103, 'Alt'],
  [107, 'Win'],
]);
export const keyBoardKeyName = (code: number) => keyboardNames.get(code) ?? '';
