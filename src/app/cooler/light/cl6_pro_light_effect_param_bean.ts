import type { Color } from '../../kit/colors/color';
import {
  defaultSpeedOf,
  type FanLightEffectRow,
  fanLightEffects,
  LIGHT_BLUE,
  type LightEffectRow,
  type LightEffectSpeedMode,
  nameOf,
  OFF,
  speedModeOf,
  speedOf,
  WHITE,
} from './fan_light_effects';
import { FanLightParamBean } from './fan_light_param_bean';

const effects: Record<number, FanLightEffectRow> = {
  ...fanLightEffects([700, 1500, 3600]),
  13: {
    name: 'cooler_light_mode12',
    speeds: [500, 700, 1500],
    speed: 0,
    colors: { one: [WHITE] },
  },
  14: { name: 'cooler_light_mode13', speeds: [255], colors: { one: [WHITE] } },
  15: { name: 'cooler_light_mode14', speeds: [900, 3600, 7200], colors: { def: [] } },
};

const outSideEffects: Record<number, LightEffectRow> = {
  2: { name: 'cooler_light_mode5', speeds: [], speed: 255 },
  3: { name: 'cooler_light_mode2', speeds: [1000, 1500, 2000] },
  4: { name: 'cooler_light_mode3', speeds: [200, 500, 1000] },
};

/** The two lights of the Chillvane 4Pro: the fan's, and the outer one in a single colour. */
export class CL6ProLightEffectParamBean extends FanLightParamBean {
  outSideLightState = false;
  outSideSpeed = 0;
  outSideColor: Color = WHITE;
  outSideLightEffect = 2;

  readonly effects = effects;
  readonly outSideEffects = outSideEffects;

  getOutSideSpeedListWithMode(code: number) {
    return this.outSideEffects[code]?.speeds ?? [];
  }

  getOutSideSpeedMode() {
    return speedModeOf(
      this.getOutSideSpeedListWithMode(this.outSideLightEffect),
      this.outSideSpeed,
    );
  }

  getOutSideSpeed(step: LightEffectSpeedMode) {
    return speedOf(this.getOutSideSpeedListWithMode(this.outSideLightEffect), step);
  }

  setOutSideSpeedMode(step: LightEffectSpeedMode) {
    this.outSideSpeed = this.getOutSideSpeed(step);
  }

  getOutLightColorModeName() {
    return nameOf(this.outSideEffects[this.outSideLightEffect]);
  }

  override setColorEffectMode(code: number) {
    super.setColorEffectMode(code);
    if (code === OFF) this.setColorCountMode('def');
  }

  /** Chooses an effect of the outer light, with the speed and the colour that it begins with. */
  setOutSideColorEffectMode(code: number) {
    this.outSideLightEffect = code;
    if (code === OFF) return;
    this.outSideColor = LIGHT_BLUE;
    this.outSideSpeed = defaultSpeedOf(this.outSideEffects[code]);
  }

  getCmd() {
    const colors = [...this.colorList];
    if (this.outSideLightEffect !== OFF) colors[this.outSideSlot] = this.outSideColor;
    return this.command({
      outSideEffect: this.outSideLightEffect,
      outSideSpeed: this.outSideSpeed,
      colors,
    });
  }

  setCL6ProLightEffectParamBean(reply: Uint8Array) {
    const light = this.take(reply);
    if (!light) return;
    this.lightState = light.effect !== OFF;
    this.outSideLightState = light.outSideEffect !== OFF;
    this.setOutSideColorEffectMode(light.outSideEffect);
    this.outSideSpeed = light.outSideSpeed;
    this.outSideColor = light.colors[this.outSideSlot] ?? this.outSideColor;
  }

  /** Where the outer colour stands: after those of the fan, which needs up to three places. */
  private get outSideSlot() {
    if (this.lightEffect === 6) return 3;
    if (this.lightEffect === 4 && this.colorCountMode === 'def') return 1;
    return this.colorCount;
  }
}
