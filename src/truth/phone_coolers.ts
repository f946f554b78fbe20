import type { CoolerType } from '../../simulator/accessories/coolers/cooler_types';
import { PhoneCooler } from '../../simulator/accessories/coolers/phone_cooler';
import { serveBluetoothLe } from '../../simulator/phone/bluetooth_le';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { memoryTexts } from '../../simulator/phone/storage';
import { CacheDeviceManager } from '../app/bluetooth/cache_device_manager';
import { linkOf } from '../app/cooler/cooler_link';
import { CoolerModel } from '../app/cooler/cooler_model';
import { coolerTypeOf, type CoolerType as ShownType } from '../app/cooler/cooler_types';
import type { CoolerLight } from '../app/cooler/light/cooler_light';
import { Util } from '../app/kit/util';
import type { Pair, Random } from './walk';

type Acts = Pair['acts'];

const OFF = 1;
const color = (random: Random) => random(0x1000000);
const one = <T>(random: Random, things: readonly T[]) => things[random(things.length)] as T;

/** What each page lets a user do with the light. */
const lightActs: Record<NonNullable<ShownType['lightPage']>, (light: CoolerLight) => Acts> = {
  coolerLightPage: (light) => ({
    'light switch': (random) => light.setLightState(random(2) === 1),
    'light effect': (random) =>
      light.setLightMode(one(random, ['PRISMO', 'BREATHING', 'TWINKLING', 'WHIRLING'])),
    'light speed': (random) =>
      light.setSpeed(one(random, ['LIGHT_SPEED_FAST', 'LIGHT_SPEED_MID', 'LIGHT_SPEED_SLOW'])),
    'light scheme': (random) => light.setColorMode(one(random, ['ONE_COLOR', 'THREE_COLOR'])),
    'light colours': (random) =>
      light.setSelectColorList(light.lightEffectParamBean.rgcolorListb.map(() => color(random))),
  }),
  coolerLightPageCL53: (light) => {
    const bean = light.cl53lightEffectParamBean;
    return {
      'light switch': (random) => light.setLightState(random(2) === 1),
      'light effect': (random) => light.setCL53LightMode(2 + random(11)),
      'light scheme': (random) =>
        light.setCL53ColorMode(one(random, bean.getColorCountListWithMode()) ?? 'def'),
      'light speed': (random) => light.setCL53Speed(one(random, ['fast', 'normal', 'low'])),
      'light colour'(random) {
        if (bean.colorList.length) bean.colorList[random(bean.colorList.length)] = color(random);
        light.changed();
      },
    };
  },
  coolerLightPageCL6Pro: (light) => {
    const bean = light.cl6ProLightEffectParamBean;
    return {
      'light switch'(random) {
        bean.lightState = random(2) === 1;
        bean.setColorEffectMode(bean.lightState ? OFF + 1 : OFF);
        light.changed();
      },
      'light effect'(random) {
        bean.setColorEffectMode(OFF + 1 + random(14));
        light.changed();
      },
      'tail flame'(random) {
        bean.setOutSideColorEffectMode(OFF + random(4));
        light.changed();
      },
      'tail colour'(random) {
        bean.outSideColor = color(random);
        light.changed();
      },
    };
  },
};

/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

/** A cooler of this type, which the app has connected before. */
export const phoneCooler =
  (type: CoolerType) =>
  (phone: SimulatedPhone): Pair => {
    const accessory = new PhoneCooler(type, `C0:${made++}`, memoryTexts());
    // Every other one does what it is told only a moment after its answer.
    const { memory } = accessory;
    const change = memory.change.bind(memory);
    if (made % 2) memory.change = (changes) => void setTimeout(() => change(changes), 700);
    serveBluetoothLe(phone, [accessory]);
    CacheDeviceManager.addDevice(accessory.name, accessory.address);
    const model = new CoolerModel();

    const { light, timeOff } = linkOf(model);
    const { coolerDeviceBean: bean } = model;
    const { lightPage, fan, hasLowTempProtection, hasTimeOff } = {
      lightPage: 'coolerLightPage' as const,
      ...coolerTypeOf(Util.getVKDeviceType(type.name)),
    };
    const lightBean = {
      coolerLightPage: light.lightEffectParamBean,
      coolerLightPageCL53: light.cl53lightEffectParamBean,
      coolerLightPageCL6Pro: light.cl6ProLightEffectParamBean,
    }[lightPage];
    const acts = Object.entries(lightActs[lightPage](light)).map(([name, act]) => [
      name,
      (random: Random) =>
        light.isKnown && (lightBean.lightState || name === 'light switch') && act(random),
    ]);
    const held = () => accessory.memory.value;
    const secondsShown = () => model.timeOffMinutes * 60 + model.timeOffSeconds;
    const secondsLeft = () => {
      const { timerStart, timerUnits } = held();
      const left =
        timerUnits && (timerStart - Date.now()) / 1000 + timerUnits * type.timerUnit * 60;
      return left > 180 * 60 ? 0 : left;
    };
    return {
      accessory,
      idle: { 2: 0xff },
      commands: [
        ...[8, 16, 24, 32].map((operation) => [1, operation]),
        ...[
          [2, 0],
          [2, 16],
          [4, 48],
          [5, 0],
          [6, 0],
          [6, 40],
          [8, 0],
          [8, 8],
        ],
      ],
      acts: {
        ...Object.fromEntries(acts),
        'fan mode': (random) => model.setFanMode(one(random, fan.choices).mode),
        ...(hasLowTempProtection && {
          protection: (random: Random) => model.setLowTECControl(random(2) === 1),
        }),
        ...(hasTimeOff && { timer: (random: Random) => timeOff.sendTimeOff(30 * random(7)) }),
      },
      shown: () => ({
        isConnected: model.isConnected,
        version: bean.firmwareVersion,
        fanMode: bean.fanMode,
        isProtected: bean.lowTempProtection,
        light: lightBean.getCmd().slice(4),
        isLit: lightBean.lightState,
        hasRightTimer: Math.abs(secondsShown() - secondsLeft()) < 4,
      }),
      held: () => ({
        isConnected: true,
        version: held().version,
        fanMode: held().fanMode,
        isProtected: hasLowTempProtection ? held().isProtected : undefined,
        light: held().light,
        isLit: hasLowTempProtection ? held().light[0] !== OFF : held().isLit,
        hasRightTimer: true,
      }),
    };
  };
