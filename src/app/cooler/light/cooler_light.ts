import { Subject, throttleTime } from 'rxjs';
import { type Color, cssOf } from '../../kit/colors/color';
import { Log } from '../../kit/log';
import { SpUtil } from '../../kit/sp_util';
import { coolerFrame, Group } from '../cooler_frames';
import type { CoolerModel } from '../cooler_model';
import type { CoolerType } from '../cooler_types';
import type { Reading, RequestManage } from '../request_manage';
import { CL6ProLightEffectParamBean } from './cl6_pro_light_effect_param_bean';
import { CL53LightEffectParamBean } from './cl53_light_effect_param_bean';
import {
  type LightEffectColorCountMode,
  type LightEffectSpeedMode,
  OFF,
} from './fan_light_effects';
import {
  type LightColorModel,
  type LightEffect,
  LightEffectParamBean,
  type LightSpeed,
} from './light_effect_param_bean';
import { LightOperation } from './light_frame';

const TAG = 'DeviceManagerPage';

/** Milliseconds from one change to the next; a cooler can't take them faster. */
const PAUSE = 151;

/** Of a frame that tells only whether the light is on. */
const LONGEST_STATE = 10;

interface Light {
  bean: { readonly length: number; lightState: boolean; getCmd(): number[] };
  take(reply: Uint8Array): void;
}

/** Sets and reads the cooler's light. Each change sends the whole record of the light. */
export class CoolerLight {
  readonly lightEffectParamBean = new LightEffectParamBean();
  readonly cl53lightEffectParamBean = new CL53LightEffectParamBean();
  readonly cl6ProLightEffectParamBean = new CL6ProLightEffectParamBean();
  /** The connected cooler has told its light. Until then, a change would overwrite it. */
  isKnown = false;
  /** It has told whether its light is on. */
  private isStateKnown = false;
  readonly reading: Reading = {
    command: coolerFrame(Group.light, LightOperation.read, 0),
    // Of another operation, only the long frames of the group.
    isReply: ({ 2: operation, length }) => length >= this.shortest(operation),
    take: (reply) => this.responseLightEffectModel(reply),
  };
  readonly stateReading: Reading = {
    command: coolerFrame(Group.light, LightOperation.readState),
    isReply: ({ 2: operation, length }) =>
      operation === LightOperation.readState || length <= LONGEST_STATE,
    take: (reply) => this.responseLightEffectState(reply),
  };
  /** As the cooler told it, or took it. */
  private held: Uint8Array = new Uint8Array();
  /** Another one for each change that the cooler hasn't taken yet. */
  private wish?: object;
  /** What the switch was last set to, until the cooler has answered that. */
  private turned?: { isOn: boolean };
  private readonly wishes = new Subject<void>();

  /** By the pages that set them. */
  private readonly lights: Record<NonNullable<CoolerType['lightPage']>, Light> = {
    coolerLightPage: {
      bean: this.lightEffectParamBean,
      take: (reply) => this.lightEffectParamBean.setLightEffectParamBean(reply),
    },
    coolerLightPageCL53: {
      bean: this.cl53lightEffectParamBean,
      take: (reply) => this.cl53lightEffectParam(reply),
    },
    coolerLightPageCL6Pro: {
      bean: this.cl6ProLightEffectParamBean,
      take: (reply) => this.cl6ProLightEffectParamBean.setCL6ProLightEffectParamBean(reply),
    },
  };

  constructor(
    private readonly model: CoolerModel,
    private readonly requests: RequestManage,
  ) {
    this.wishes
      .pipe(throttleTime(PAUSE, undefined, { leading: true, trailing: true }))
      .subscribe(() => void this.send());
  }

  /** All that its page shows has been told. Those with a protection aren't asked whether it is on. */
  get isShowable() {
    return this.isKnown && (this.isStateKnown || !!this.model.coolerType.hasLowTempProtection);
  }

  /** What the switch shows; the settings come and go with the cooler's own word. */
  get isOn() {
    return this.turned?.isOn ?? this.light.bean.lightState;
  }

  /** Of changes that come right after another, the newest is sent when the time is up. */
  sendLightEffectModel() {
    if (!this.isKnown) return this.show();
    this.wish = {};
    this.wishes.next();
  }

  responseLightEffectModel(reply: Uint8Array) {
    // A former light would be sent again with the next change. It is asked for once more.
    if (this.isKnown && this.requests.isSettling) return;
    // What is held already would only disturb a slider that is being pulled.
    if (this.isKnown && `${reply.subarray(4)}` === `${this.held.subarray(4)}`) return;
    this.isKnown = true;
    this.held = reply;
    this.show();
  }

  /** The cooler has gone. */
  forget() {
    this.isKnown = false;
    this.isStateKnown = false;
    this.wish = undefined;
  }

  responseLightEffectState(reply: Uint8Array) {
    const state = reply[4] ?? 0;
    Log.i(TAG, `灯效状态：${state}`);
    this.light.bean.lightState = state !== 0;
    this.isStateKnown = true;
    this.model.notifyListeners();
  }

  async setLightState(on: boolean) {
    if (this.model.coolerType.isLitByEffect) {
      this.cl53lightEffectParamBean.lightState = on;
      this.setCL53LightMode(on ? 2 : OFF);
      return;
    }
    void SpUtil.putBool('cooler_set_parameter', true);
    Log.i(TAG, on ? '+++++开始灯效设置++++' : '+++++关闭灯效设置++++');
    void this.requests.ask(coolerFrame(Group.light, LightOperation.turn, on ? 1 : 0));
    const turned = { isOn: on };
    this.turned = turned;
    await this.requests.read(this.stateReading);
    if (this.turned === turned) this.turned = undefined;
    this.model.notifyListeners();
  }

  setLightMode(effect: LightEffect) {
    void SpUtil.putBool('cooler_set_parameter', true);
    this.lightEffectParamBean.lightEffectModel = effect;
    this.setColorMode(effect === 'PRISMO' ? 'FULL_COLOR' : 'ONE_COLOR');
  }

  setColorMode(scheme: LightColorModel) {
    this.lightEffectParamBean.setColorModel(scheme);
    this.changed();
  }

  setSpeed(speed: LightSpeed) {
    this.lightEffectParamBean.speed = speed;
    this.changed();
  }

  setSelectColorList(colors: Color[]) {
    Log.i(TAG, `setSelectColorList: ${colors.map(cssOf)}`);
    this.lightEffectParamBean.rgcolorListb = colors;
    this.changed();
  }

  /** Whether colours are chosen on a strip, else from rows of pieces. */
  showFullColorPick() {
    const { lightEffectModel } = this.lightEffectParamBean;
    return ['PRISMO', 'TWINKLING', 'WHIRLING'].includes(lightEffectModel) || this.isWeSomePrismo();
  }

  isWeSomePrismo() {
    const { lightEffectModel, lightColorModel } = this.lightEffectParamBean;
    return lightEffectModel === 'WESOME' && lightColorModel === 'COLORFUL';
  }

  setCL53Speed(mode: LightEffectSpeedMode) {
    this.cl53lightEffectParamBean.setSpeedMode(mode);
    this.changed();
  }

  setCL53ColorMode(mode: LightEffectColorCountMode) {
    this.cl53lightEffectParamBean.setColorCountMode(mode);
    this.changed();
  }

  setCL53LightMode(code: number) {
    void SpUtil.putBool('cooler_set_parameter', true);
    this.cl53lightEffectParamBean.setColorEffectMode(code);
    this.changed();
  }

  /** Sends the light as it is now, and shows it. */
  changed() {
    this.sendLightEffectModel();
    this.model.notifyListeners();
  }

  private async send() {
    if (!this.isKnown) return;
    const { wish } = this;
    const frame = this.light.bean.getCmd();
    const reply = await this.requests.ask(frame);
    if (!this.isKnown) return;
    if (wish === this.wish) this.wish = undefined;
    if (reply) this.held = Uint8Array.from(frame);
    else this.show();
  }

  /** Shows what the cooler holds, unless a change is on its way. */
  private show() {
    if (this.wish) return;
    this.light.take(this.held);
    this.model.notifyListeners();
  }

  /** How long a frame that tells the light is at least: one of three colours may leave out its end. */
  private shortest(operation?: number) {
    const { bean } = this.light;
    if (bean !== this.lightEffectParamBean) return bean.length;
    return operation === LightOperation.read ? 0 : LONGEST_STATE + 1;
  }

  private get light() {
    return this.lights[this.model.coolerType.lightPage ?? 'coolerLightPage'];
  }

  private cl53lightEffectParam(reply: Uint8Array) {
    const bean = this.cl53lightEffectParamBean;
    const isType1007 = this.model.coolerType.isLitByEffect === true;
    bean.isType1007 = isType1007;
    // This cooler has no reply of its own for whether the light is on.
    if (isType1007 && reply.length > 4) bean.lightState = reply[4] !== OFF;
    bean.setCL53LightEffectParamBean(reply);
  }
}
