/*
 * Holds the light of a cooler with three colours and translates between its frame's bytes and
 * named choices. `setLightEffectParamBean` fills the fields from a reply, and `getCmd` builds a
 * command from the same fields, so what was read can be sent back with single settings changed.
 * Both directions search the tables `effects` and `schemes`, whose order and codes therefore
 * matter twice.
 */
import type { Color } from '../../kit/colors/color';
import { Log } from '../../kit/log';
import { lightCommand, lightOf } from './light_frame';

/** Codes are the names of the texts' getters: `I18tUtil[effect]()` is what a user reads. */
export type LightEffect =
  | 'OFF'
  | 'PRISMO'
  | 'BREATHING'
  | 'TWINKLING'
  | 'FLOWING'
  | 'WHIRLING'
  | 'CUSTOMIZE'
  | 'WESOME'
  | 'AIMode';
export type LightColorModel = 'FULL_COLOR' | 'ONE_COLOR' | 'TWO_COLOR' | 'THREE_COLOR' | 'COLORFUL';
export type LightSpeed = 'LIGHT_SPEED_FAST' | 'LIGHT_SPEED_MID' | 'LIGHT_SPEED_SLOW';

/**
 * First the frame's `effect`, then its `outSideEffect`.
 */
type EffectBytes = readonly [number, number];

/**
 * The position here picks the number in an effect's `speeds`, so both must run from fast to slow.
 * Smaller numbers are faster.
 */
const lightSpeeds: LightSpeed[] = ['LIGHT_SPEED_FAST', 'LIGHT_SPEED_MID', 'LIGHT_SPEED_SLOW'];
const usualSpeeds = [1600, 2000, 2600];

/** Without `bytes`, the cooler alone knows the effect's code. */
const effects: Record<LightEffect, { bytes?: EffectBytes; speeds?: number[] }> = {
  OFF: { bytes: [0, 0] },
  PRISMO: { bytes: [2, 0], speeds: [3600, 4680, 5400] },
  BREATHING: { bytes: [3, 0], speeds: usualSpeeds },
  TWINKLING: { bytes: [4, 0], speeds: usualSpeeds },
  FLOWING: { bytes: [5, 0], speeds: usualSpeeds },
  WHIRLING: { bytes: [6, 0], speeds: usualSpeeds },
  CUSTOMIZE: { bytes: [15, 15], speeds: usualSpeeds },
  WESOME: { bytes: [8, 0], speeds: [1600, 4160, 5000] },
  AIMode: {},
};

const RED = 0xff0000;
const GREEN = 0x00ff00;
const BLUE = 0x0000ff;

/**
 * `code` goes out as the frame's number of colours and need not equal the length of `colors`:
 * COLORFUL sends 7 with three colours, FULL_COLOR 255 with none.
 */
const schemes: Record<LightColorModel, { code: number; colors: Color[] }> = {
  FULL_COLOR: { code: 255, colors: [] },
  ONE_COLOR: { code: 1, colors: [RED] },
  TWO_COLOR: { code: 2, colors: [RED, GREEN] },
  THREE_COLOR: { code: 3, colors: [RED, GREEN, BLUE] },
  COLORFUL: { code: 7, colors: [RED, RED, RED] },
};

/** The first key whose row fits. */
const keyOf = <Key extends string, Row>(table: Record<Key, Row>, fits: (row: Row) => boolean) =>
  (Object.keys(table) as Key[]).find((key) => fits(table[key]));

/** The light of the coolers that have three colours. */
export class LightEffectParamBean {
  /** Of its frame, which has room for three colours. */
  readonly length = 20;
  lightEffectModel: LightEffect = 'OFF';
  lightColorModel: LightColorModel = 'FULL_COLOR';
  speed: LightSpeed = 'LIGHT_SPEED_MID';
  rgcolorListb: Color[] = [];
  lightState = false;
  /**
   * Sent back by `getCmd` for AIMode, which has no bytes of its own.
   */
  private reportedEffect: EffectBytes = [0, 0];

  /** Chooses a colour scheme with its own colours. */
  setColorModel(scheme: LightColorModel) {
    this.lightColorModel = scheme;
    // A copy, so that changes to the list leave the table as it is.
    this.rgcolorListb = [...schemes[scheme].colors];
  }

  getCmd() {
    const { bytes = this.reportedEffect, speeds } = effects[this.lightEffectModel];
    const colors = this.rgcolorListb;
    // A single twinkling colour fills all three places, since `lightCommand` would pad the other
    // two with 0. The count still comes from the scheme.
    const isOneTwinkling = this.lightEffectModel === 'TWINKLING' && colors.length === 1;
    // WESOME at LIGHT_SPEED_SLOW has position 2 and sends 5000. OFF and AIMode have no speeds and
    // send 0.
    const speed = speeds?.[lightSpeeds.indexOf(this.speed)] ?? 0;
    const command = lightCommand(this.length, {
      effect: bytes[0],
      outSideEffect: bytes[1],
      outSideSpeed: 0xffff,
      speed,
      colorCount: schemes[this.lightColorModel].code,
      colors: isOneTwinkling ? [...colors, ...colors, ...colors] : colors,
    });
    Log.i('DeviceManagerPage', `lightEffectParam: ${command} , lightSpeed: ${speed}}`);
    return command;
  }

  setLightEffectParamBean(reply: Uint8Array) {
    const { effect, outSideEffect, speed, colorCount, colors } = lightOf(reply);
    this.reportedEffect = [effect, outSideEffect];
    // The second byte decides first: if it is not 0, the effect is AIMode, even for the bytes 15
    // and 15 of CUSTOMIZE. Otherwise 8 gives WESOME, and a code without a row, such as 7, gives
    // OFF.
    this.lightEffectModel = outSideEffect
      ? 'AIMode'
      : (keyOf(effects, ({ bytes }) => bytes?.[0] === effect && bytes[1] === 0) ?? 'OFF');
    const speeds = effects[this.lightEffectModel].speeds ?? [];
    // Only an exact number counts. Any other has position -1, finds nothing and becomes the middle
    // speed.
    this.speed = lightSpeeds[speeds.indexOf(speed)] ?? 'LIGHT_SPEED_MID';
    this.lightColorModel = keyOf(schemes, ({ code }) => code === colorCount) ?? 'ONE_COLOR';
    // ONE_COLOR also stands for unknown counts and keeps one entry even if the reply holds no
    // colour.
    this.rgcolorListb =
      this.lightColorModel === 'ONE_COLOR'
        ? [colors[0] ?? 0]
        : colors.slice(0, schemes[this.lightColorModel].colors.length);
  }
}
