import { BaseDeviceBean, UNKNOWN } from '../earbuds_model';

/** The preset whose gains the user sets. */
export const CUSTOM_EQ = 7;

/** What the EK44 earbuds hold, and what the user has just wished. -1 is not yet told. */
export class TwsEK44EarphoneDevice extends BaseDeviceBean {
  /** Per cent. */
  leftBattery = UNKNOWN;
  rightBattery = UNKNOWN;
  boxBattery = UNKNOWN;
  /** 1 normal, 2 noise reduction, 3 transparent. */
  processMode = -1;
  /** Of the noise reduction: 0 mild, 1 balanced, 2 deep, 3 against wind. */
  processLevel = -1;
  /** 0 music, 1 games. */
  workMode = -1;
  /** 0 on, 1 off. */
  micMode = -1;
  /** The action of each gesture by its number; missing until they are told. */
  clickEvents?: Record<number, number> = undefined;
  /** The prompts: 0 Kite Chan, any other English. */
  voiceMode = -1;
  /** In-ear detection: 0 on, 1 off. */
  insertCheck = -1;
  /** Touch gestures: 0 on, any other off. */
  touchMode = -1;
  /** The equaliser's preset, or `CUSTOM_EQ`. */
  eqMode = -1;
  /** The ten gains of the user's own preset. */
  eqGains: number[] = Array(10).fill(0);
  voiceVolume = -1;
  /** Linked through the 2.4 GHz dongle. */
  is24G = false;
}
