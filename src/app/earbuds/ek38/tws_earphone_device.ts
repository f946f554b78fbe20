import { BaseDeviceBean } from '../base_peripheral';

/** What a gesture or battery field holds until the earbuds have reported it. */
export const UNKNOWN = 255;

/** The gestures in the order in which their action codes travel. */
export const GESTURES = [
  'clickLeft',
  'clickRight',
  'doubleClickLeft',
  'doubleClickRight',
  'threeClickLeft',
  'threeClickRight',
  'longClickLeft',
  'longClickRight',
  'callDoubleClickLeft',
  'callDoubleClickRight',
  'callLongClickLeft',
  'callLongClickRight',
] as const;

/** What the EK38 earbuds last reported. Pages write a new value here before the earbuds answer. */
export class TwsEarphoneDevice extends BaseDeviceBean {
  leftBattery = UNKNOWN;
  rightBattery = UNKNOWN;
  boxBattery = UNKNOWN;
  /** 1 game mode, 0 music mode, -1 not yet reported. */
  processMode = -1;
  clickLeft = UNKNOWN;
  clickRight = UNKNOWN;
  doubleClickLeft = UNKNOWN;
  doubleClickRight = UNKNOWN;
  threeClickLeft = UNKNOWN;
  threeClickRight = UNKNOWN;
  longClickLeft = UNKNOWN;
  longClickRight = UNKNOWN;
  callDoubleClickLeft = UNKNOWN;
  callDoubleClickRight = UNKNOWN;
  callLongClickLeft = UNKNOWN;
  callLongClickRight = UNKNOWN;
  /** The language of the prompts: 0 Chinese, any other English, -1 not yet reported. */
  voiceMode = -1;
  /** 1 on, 0 off, -1 not yet reported. */
  insertEarCheckEnable = -1;
  /** The installed voice pack, by its `SoundType`; -1 not yet reported. */
  voiceIndex = -1;
  /** The volume of the prompts, 1 to 16; -1 not yet reported. */
  voiceVolume = -1;
  /** 0 white, 1 black, 2 special edition. */
  appearanceMode = 1;

  /** The codes of all twelve gestures, which the earbuds report just before the language. */
  get clickEvents(): number[] | undefined {
    return this.voiceMode === -1 ? undefined : GESTURES.map((gesture) => this[gesture]);
  }

  set clickEvents(codes: ArrayLike<number>) {
    GESTURES.forEach((gesture, index) => {
      this[gesture] = codes[index] ?? this[gesture];
    });
  }
}
