import type { Color } from '../../kit/colors/color';
import { Log } from '../../kit/log';
import {
  defaultColors,
  defaultSpeedOf,
  type FanLightEffectRow,
  type LightEffectColorCountMode,
  type LightEffectSpeedMode,
  nameOf,
  OFF,
  speedModeOf,
  speedOf,
} from './fan_light_effects';
import { type LightFrame, lightCommand, lightOf } from './light_frame';

/** Which mode a reported number of colours means; all others mean `def`. */
const modes: LightEffectColorCountMode[] = ['def', 'one', 'two', 'three'];

/** The fan's light on the coolers with the long light frame. */
export abstract class FanLightParamBean {
  /** Of its frame, which has room for twelve colours. */
  readonly length = 47;
  lightState = false;
  speed = 0;
  /** As the cooler counts, which can have more colours than `colorList` shows. */
  colorCount = 0;
  colorCountMode: LightEffectColorCountMode = 'def';
  lightEffect = 2;
  /** The user's colours, three at most. */
  colorList: Color[] = [];

  /** What the light can do, by the effects' codes. */
  abstract readonly effects: Record<number, FanLightEffectRow>;

  getSpeedListWithMode(code: number) {
    return this.effects[code]?.speeds ?? [];
  }

  getSpeedMode() {
    return speedModeOf(this.getSpeedListWithMode(this.lightEffect), this.speed);
  }

  getSpeed(step: LightEffectSpeedMode) {
    return speedOf(this.getSpeedListWithMode(this.lightEffect), step);
  }

  setSpeedMode(step: LightEffectSpeedMode) {
    this.speed = this.getSpeed(step);
  }

  getLightColorModeName() {
    return nameOf(this.effects[this.lightEffect]);
  }

  getColorCountListWithMode() {
    const colors = this.effects[this.lightEffect]?.colors ?? {};
    return Object.keys(colors) as LightEffectColorCountMode[];
  }

  /** Chooses an effect, with the speed and the colours that it begins with. */
  setColorEffectMode(code: number) {
    this.lightEffect = code;
    if (code === OFF) return;
    this.speed = defaultSpeedOf(this.effects[code]);
    Log.i('设置速度', this.speed);
    const [mode] = this.getColorCountListWithMode();
    if (mode) this.setColorCountMode(mode);
  }

  setColorCountMode(mode: LightEffectColorCountMode) {
    this.setColors(mode, this.effects[this.lightEffect]?.colors[mode] ?? defaultColors[mode]);
  }

  protected setColors(mode: LightEffectColorCountMode, colors: Color[]) {
    this.colorCountMode = mode;
    this.colorList = [...colors];
    this.colorCount = colors.length;
  }

  protected command(rest: Pick<LightFrame, 'outSideEffect' | 'outSideSpeed' | 'colors'>) {
    // In its own colours the cooler bounces at this speed only.
    if (this.lightEffect === 12 && this.colorCountMode === 'def') this.speed = 1500;
    const { lightEffect: effect, speed, colorCount } = this;
    return lightCommand(this.length, { effect, speed, colorCount, ...rest });
  }

  /** Takes the fan's part of a reply over. Answers the whole, or nothing if it is of another kind. */
  protected take(reply: Uint8Array) {
    if (reply.length !== this.length) return undefined;
    const light = lightOf(reply);
    this.setColorEffectMode(light.effect);
    this.speed = light.speed;
    this.colorCount = light.colorCount;
    this.colorCountMode = modes[light.colorCount] ?? 'def';
    this.colorList =
      light.colorCount > 12 ? [] : light.colors.slice(0, Math.min(light.colorCount, 3));
    return light;
  }
}
