import { BaseDeviceBean } from '../earbuds_model';

/** What the EK50 earbuds hold, and what the user has just wished. -1 is not yet told. */
export class TwsEK50EarphoneDevice extends BaseDeviceBean {
  /** Per cent; 0 until it is told. */
  battery = 0;
  /** 0 normal, 1 noise reduction, 2 transparent. */
  processMode = -1;
  /** Of the noise reduction: 0 deep, 1 balanced, 2 mild. */
  processLevel = -1;
  /** 0 music, 1 games. */
  workMode = -1;
  /** The actions of the twelve gestures; missing until they are told. */
  clickEvents?: number[] = undefined;
  /** The prompts: 0 English, any other Kite Chan. */
  voiceMode = -1;
  /** The equaliser's preset. */
  eqMode = -1;
  voiceVolume = -1;
}
