import { BaseDeviceBean, UNKNOWN } from '../earbuds_model';

/** What the EK38 earbuds last reported, and the changes that they haven't answered yet. */
export class TwsEarphoneDevice extends BaseDeviceBean {
  leftBattery = UNKNOWN;
  rightBattery = UNKNOWN;
  boxBattery = UNKNOWN;
  /** 1 game mode, 0 music mode, -1 not yet reported. */
  processMode = -1;
  /**
   * The action codes of the twelve gestures, each left then right: tap, double tap, triple tap and
   * hold, then double tap and hold during a call. Missing until they are reported.
   */
  clickEvents?: number[] = undefined;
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
}
