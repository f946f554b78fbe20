import { BaseDeviceBean, UNKNOWN } from '../earbuds_model';

/** What the EK41 earbuds last reported, and the changes that they haven't answered yet. */
export class TwsEK41EarphoneDevice extends BaseDeviceBean {
  leftBattery = UNKNOWN;
  rightBattery = UNKNOWN;
  boxBattery = UNKNOWN;
  /** 0 normal, 1 noise reduction, 2 transparent, -1 not yet reported. */
  processMode = -1;
  /** 0 music, 1 games, -1 not yet reported. */
  workMode = -1;
  /**
   * The action codes of the eight gestures, each left then right: tap, double tap, triple tap and
   * hold. Missing until they are reported.
   */
  clickEvents?: number[] = undefined;
  /** The language of the prompts: 0 Chinese, 1 English. The earbuds never tell it: -1 unknown. */
  voiceMode = -1;
  /** The preset of the equaliser, -1 not yet reported. */
  eqMode = -1;
  /** 0 off, any other on, -1 not yet reported. */
  lightMode = -1;
}
