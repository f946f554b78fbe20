import {
  defaultColors,
  fanLightEffects,
  type LightEffectColorCountMode,
} from './fan_light_effects';
import { FanLightParamBean } from './fan_light_param_bean';

const effects = fanLightEffects([0x3131, 0x6363, 0x8383]);
const effects1007 = fanLightEffects([990, 1500, 3000]);

/** The light of the Gripfrost coolers. */
export class CL53LightEffectParamBean extends FanLightParamBean {
  /** Whether the cooler that reported last is a Gripfrost 4Pro. */
  isType1007 = false;

  get effects() {
    return this.isType1007 ? effects1007 : effects;
  }

  /** Only the Gripfrost 4Pro has colours for each effect; on others the user's colours stay. */
  override setColorCountMode(mode: LightEffectColorCountMode) {
    if (this.isType1007) super.setColorCountMode(mode);
    else
      this.setColors(
        mode,
        defaultColors[mode].map((color, i) => this.colorList[i] ?? color),
      );
  }

  getCmd() {
    return this.command({ outSideEffect: 0, outSideSpeed: 0xffff, colors: this.colorList });
  }

  setCL53LightEffectParamBean(reply: Uint8Array) {
    this.take(reply);
  }
}
