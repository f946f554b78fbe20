/** The kinds of accessory that a Bluetooth name tells apart. */
export const DeviceKind = {
  /** Also the answer for every unknown name. */
  gamepad: 0,
  gamepadLeftGrip: 1,
  gamepadLeftUnit: 2,
  gamepadRightGrip: 10,
  cooler: 1000,
  chillvanePro: 1001,
  chillvane2Pro: 1002,
  chillvane3Pro: 1003,
  gripfrost3Pro: 1005,
  chillvane4Pro: 1006,
  gripfrost4Pro: 1007,
  headset: 2000,
  tonelet: 2001,
  toneletPro: 2002,
  toneletSE: 2003,
  toneletMax: 2004,
  /** Its name alone is that of a `tonelet`. */
  toneletPlus: 2005,
  keyboard: 3000,
} as const;

const keyboardNameRegExp = /VarnelKite([_-])?(i)?([_-])?[a-z0-9]{2,4}/;

/** The first match wins: special names stand before those that they contain. */
const names: [name: RegExp, kind: number][] = [
  [/Varnel KiteRavelin手柄R|TQ31R/, DeviceKind.gamepadRightGrip],
  [/HQ19/, DeviceKind.gamepadLeftUnit],
  [/Varnel KiteRavelin手柄L|TQ31L/, DeviceKind.gamepadLeftGrip],
  [/TQ31/, DeviceKind.gamepad],
  [/^Varnel Kite Chillvane 3Pro$/, DeviceKind.chillvane3Pro],
  [/^Varnel Kite Chillvane 4pro$/, DeviceKind.chillvane4Pro],
  [/^Varnel Kite Gripfrost 4pro$/, DeviceKind.gripfrost4Pro],
  [/^Varnel Kite (Gripfrost 3Pro|Gripfro)$/, DeviceKind.gripfrost3Pro],
  [/Varnel Kite Chillvane (Pro|Plus)|Varnel Kite制冷背夹2/, DeviceKind.chillvanePro],
  [/Varnel Kite Chillvane 2Pro/, DeviceKind.chillvane2Pro],
  [/Varnel Kite制冷背夹/, DeviceKind.cooler],
  [/Varnel Kite蓝牙游戏耳机|Varnel Kite BT Earphones/, DeviceKind.headset],
  [/Varnel Kite Tonelet Pro/, DeviceKind.toneletPro],
  [/Varnel Kite Tonelet SE/, DeviceKind.toneletSE],
  [/Varnel Kite Tonelet Max/, DeviceKind.toneletMax],
  [/Varnel Kite Tonelet/, DeviceKind.tonelet],
  [keyboardNameRegExp, DeviceKind.keyboard],
];

export const Util = {
  keyboardNameRegExp,
  /** The `DeviceKind` of an accessory's Bluetooth name. */
  getVKDeviceType: (name: string): number =>
    names.find(([pattern]) => pattern.test(name))?.[1] ?? DeviceKind.gamepad,
  /** Hides the middle of a mobile number. */
  encryptPhone: (phone: string) =>
    phone.length === 11 ? `${phone.slice(0, 3)}****${phone.slice(7)}` : phone,
};
