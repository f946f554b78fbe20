import { beforeEach, expect, test, vi } from 'vitest';
import { coolerTypes } from '../../../../simulator/accessories/coolers/cooler_types';
import { PhoneCooler } from '../../../../simulator/accessories/coolers/phone_cooler';
import { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { memoryTexts } from '../../../../simulator/phone/storage';
import { connectHost } from '../../../plugins/channel';
import { CoolerModel } from '../cooler_model';
import { RequestManage } from '../request_manage';
import { CoolerLight } from './cooler_light';

const CHILLVANE_2 = 'Varnel Kite Chillvane 2Pro';
const CHILLVANE_4 = 'Varnel Kite Chillvane 4pro';
const GRIPFROST_3 = 'Varnel Kite Gripfrost 3Pro';
const GRIPFROST_4 = 'Varnel Kite Gripfrost 4pro';

/** A frame whose first byte is its length; the bytes that are not given are 0. */
const frame = (length: number, ...bytes: number[]) =>
  Array.from({ length }, (_, index) => [length, ...bytes][index] ?? 0);

const coolerNamed = (name: string) => {
  const type = coolerTypes.find((type) => type.name === name);
  if (!type) throw new Error(name);
  return new PhoneCooler(type, 'cooler', memoryTexts());
};

/** A phone that has just read the cooler's light. */
async function phoneWith(cooler: PhoneCooler) {
  const model = new CoolerModel();
  model.deviceName = cooler.name;
  const written: number[][] = [];
  const requests = new RequestManage();
  requests.open(async (bytes) => {
    written.push(bytes);
    cooler.receive(Uint8Array.from(bytes));
    return true;
  });
  const light = new CoolerLight(model, requests);
  const listening = cooler.frames.subscribe((frame) => requests.response(frame));
  await requests.read(light.reading);
  written.length = 0;
  return { light, written, leave: () => listening.unsubscribe() };
}

beforeEach(() => {
  vi.useFakeTimers();
  connectHost(new SimulatedPhone({}, memoryTexts()));
});

test.each<[string, string, (light: CoolerLight) => void, number[]]>([
  [
    CHILLVANE_2,
    'the usual colours at medium speed',
    (light) => light.setLightMode('PRISMO'),
    frame(20, 1, 32, 0, 2, 0, 255, 255, 72, 18, 255),
  ],
  [
    CHILLVANE_2,
    'one colour that flickers in all three places',
    (light) => {
      light.lightEffectParamBean.lightEffectModel = 'TWINKLING';
      light.lightEffectParamBean.lightColorModel = 'ONE_COLOR';
      light.setSelectColorList([0x00ff01]);
    },
    frame(20, 1, 32, 0, 4, 0, 255, 255, 208, 7, 1, 0, 255, 1, 0, 255, 1, 0, 255, 1),
  ],
  [
    CHILLVANE_2,
    'two colours that spin slowly',
    (light) => {
      light.lightEffectParamBean.lightEffectModel = 'WHIRLING';
      light.lightEffectParamBean.speed = 'LIGHT_SPEED_SLOW';
      light.setColorMode('TWO_COLOR');
    },
    frame(20, 1, 32, 0, 6, 0, 255, 255, 40, 10, 2, 255, 0, 0, 0, 255),
  ],
  [
    CHILLVANE_2,
    'colours that flow',
    (light) => light.setLightMode('FLOWING'),
    frame(20, 1, 32, 0, 5, 0, 255, 255, 208, 7, 1, 255),
  ],
  [
    CHILLVANE_2,
    'a tempting light in many colours',
    (light) => {
      light.lightEffectParamBean.lightEffectModel = 'WESOME';
      light.setColorMode('COLORFUL');
    },
    frame(20, 1, 32, 0, 8, 0, 255, 255, 64, 16, 7, 255, 0, 0, 255, 0, 0, 255),
  ],
  [
    GRIPFROST_3,
    'breath at the speeds of its own',
    (light) => light.setCL53LightMode(3),
    frame(47, 1, 32, 0, 3, 0, 255, 255, 99, 99, 1, 255),
  ],
  [
    GRIPFROST_3,
    "the user's colour and one more",
    (light) => {
      light.cl53lightEffectParamBean.setColorEffectMode(6);
      light.cl53lightEffectParamBean.colorList[0] = 0x123456;
      light.setCL53ColorMode('two');
    },
    frame(47, 1, 32, 0, 6, 0, 255, 255, 255, 0, 2, 0x12, 0x34, 0x56, 0, 255),
  ],
  [
    GRIPFROST_4,
    'the colours of the effect',
    (light) => light.setCL53LightMode(7),
    frame(47, 1, 32, 0, 7, 0, 255, 255, 88, 2, 2, 255, 0, 255, 0x46, 0x9d, 0xfc),
  ],
  [
    GRIPFROST_4,
    'bouncing in its own colours, which has one speed',
    (light) => {
      light.cl53lightEffectParamBean.setColorEffectMode(12);
      light.setCL53Speed('fast');
    },
    frame(47, 1, 32, 0, 12, 0, 255, 255, 220, 5),
  ],
  [
    CHILLVANE_4,
    'two steady colours, a free place, and the outer colour',
    (light) => {
      light.cl6ProLightEffectParamBean.setColorEffectMode(6);
      light.cl6ProLightEffectParamBean.setColorCountMode('two');
      light.cl6ProLightEffectParamBean.setOutSideColorEffectMode(3);
      light.sendLightEffectModel();
    },
    frame(
      ...[47, 1, 32, 0, 6, 3, 220, 5, 255, 0, 2],
      ...[255, 0, 0, 0, 0, 255, 0, 0, 0, 0x46, 0x9d, 0xfc],
    ),
  ],
  [
    CHILLVANE_4,
    'stars in their own colours, and the outer colour in the second place',
    (light) => {
      light.cl6ProLightEffectParamBean.setColorEffectMode(4);
      light.cl6ProLightEffectParamBean.setColorCountMode('def');
      light.cl6ProLightEffectParamBean.outSideColor = 0x010203;
      light.sendLightEffectModel();
    },
    frame(47, 1, 32, 0, 4, 2, 255, 0, 44, 1, 0, 0, 0, 0, 1, 2, 3),
  ],
  [
    CHILLVANE_4,
    'an effect without a speed, and the outer light off',
    (light) => {
      light.cl6ProLightEffectParamBean.setColorEffectMode(13);
      light.cl6ProLightEffectParamBean.setOutSideColorEffectMode(1);
      light.sendLightEffectModel();
    },
    frame(47, 1, 32, 0, 13, 1, 255, 0, 0, 0, 1, 255, 255, 255),
  ],
])('%s gets %s, and the next phone reads it', async (name, _, choose, expected) => {
  const cooler = coolerNamed(name);
  const phone = await phoneWith(cooler);
  choose(phone.light);
  expect(phone.written).toEqual([expected]);
  phone.leave();

  const next = await phoneWith(cooler);
  next.light.sendLightEffectModel();
  expect(next.written).toEqual([expected]);
});

test('an effect that only the cooler knows is sent back as it came', async () => {
  const { light, written } = await phoneWith(coolerNamed(CHILLVANE_2));
  light.responseLightEffectModel(
    Uint8Array.from(frame(20, 1, 24, 0, 15, 9, 255, 255, 64, 6, 0, 7)),
  );
  expect(light.lightEffectParamBean).toMatchObject({
    lightEffectModel: 'AIMode',
    speed: 'LIGHT_SPEED_MID',
    lightColorModel: 'ONE_COLOR',
    rgcolorListb: [0x070000],
  });
  light.setSelectColorList([0x0000ff]);
  expect(written).toEqual([frame(20, 1, 32, 0, 15, 9, 255, 255, 0, 0, 1, 0, 0, 255)]);
});

test('of more than three reported colours the first three are kept', async () => {
  const { light } = await phoneWith(coolerNamed(GRIPFROST_3));
  const reply = frame(47, 1, 24, 0, 9, 0, 255, 255, 88, 2, 12).fill(8, 11);
  light.responseLightEffectModel(Uint8Array.from(reply));
  expect(light.cl53lightEffectParamBean).toMatchObject({
    colorCount: 12,
    colorCountMode: 'def',
    colorList: [0x080808, 0x080808, 0x080808],
  });
});

test.each([
  [CHILLVANE_2, 20],
  [GRIPFROST_3, 47],
  [GRIPFROST_4, 47],
  [CHILLVANE_4, 47],
])('%s: after any reply the next frame is whole', async (name, length) => {
  const { light, written } = await phoneWith(coolerNamed(name));
  for (let size = 0; size <= 60; size++)
    for (const byte of [0, 1, 3, 12, 16, 255]) {
      const reply = new Uint8Array(size).fill(byte);
      light.responseLightEffectModel(reply);
      light.responseLightEffectState(reply);
      await vi.advanceTimersByTimeAsync(151);
      light.sendLightEffectModel();
      const sent = written.at(-1);
      expect(sent).toHaveLength(length);
      expect(sent?.every((value) => value >= 0 && value <= 255)).toBe(true);
    }
  expect(written).toHaveLength(61 * 6);
});

test('of quick changes the newest is sent when the time is up, and none is lost', async () => {
  const { light, written } = await phoneWith(coolerNamed(CHILLVANE_2));
  light.setLightMode('BREATHING');
  light.setSpeed('LIGHT_SPEED_FAST');
  await vi.advanceTimersByTimeAsync(150);
  light.setSelectColorList([0x0000ff]);
  expect(written).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(300);
  expect(written.slice(1)).toEqual([frame(20, 1, 32, 0, 3, 0, 255, 255, 64, 6, 1, 0, 0, 255)]);
});

test('a change that the cooler leaves unanswered is taken back', async () => {
  const cooler = coolerNamed(CHILLVANE_2);
  const { light } = await phoneWith(cooler);
  cooler.answers([1, 32], () => []);
  light.setLightMode('BREATHING');
  expect(light.lightEffectParamBean.lightEffectModel).toBe('BREATHING');
  await vi.advanceTimersByTimeAsync(2000);
  expect(light.lightEffectParamBean.lightEffectModel).toBe('PRISMO');
});

test('a change that comes before the cooler has told its light is neither sent nor shown', async () => {
  const { light, written } = await phoneWith(coolerNamed(CHILLVANE_2));
  light.forget();
  light.setLightMode('BREATHING');
  await vi.advanceTimersByTimeAsync(1000);
  expect([light.lightEffectParamBean.lightEffectModel, written]).toEqual(['PRISMO', []]);
});

test.each([
  [CHILLVANE_2, frame(14, 1, 9), true], // which leaves out two of its three colours
  [CHILLVANE_2, frame(5, 1, 24), true],
  [CHILLVANE_2, frame(5, 1, 9), false],
  [GRIPFROST_3, frame(20, 1, 24), false],
])('whether the light of the %s is known from %j: %s', async (name, reply, isKnown) => {
  const cooler = coolerNamed(name);
  cooler.answers([1, 24], () => [reply]);
  const phone = phoneWith(cooler);
  await vi.advanceTimersByTimeAsync(2000);
  expect((await phone).light.isKnown).toBe(isKnown);
});

test('a light page waits until the cooler has told whether its light is on', async () => {
  const { light } = await phoneWith(coolerNamed(CHILLVANE_2));
  expect(light.isShowable).toBe(false);
  light.responseLightEffectState(Uint8Array.of(5, 1, 16, 0, 1));
  expect(light.isShowable).toBe(true);
  expect((await phoneWith(coolerNamed(CHILLVANE_4))).light.isShowable).toBe(true);
});

test('the switch keeps the wish until the cooler has answered it', async () => {
  const cooler = coolerNamed(CHILLVANE_2);
  const { light } = await phoneWith(cooler);
  cooler.answers([1, 8], (own) => [own], { late: 1000 });
  void light.setLightState(true);
  await vi.advanceTimersByTimeAsync(500);
  light.responseLightEffectState(Uint8Array.of(5, 1, 16, 0, 0)); // asked for before
  expect(light.isOn).toBe(true);
  await vi.advanceTimersByTimeAsync(600);
  expect([light.isOn, light.lightEffectParamBean.lightState]).toEqual([true, true]);

  cooler.answers([1, 8], () => []);
  cooler.answers([1, 16], () => []);
  void light.setLightState(false);
  expect(light.isOn).toBe(false);
  await vi.advanceTimersByTimeAsync(4000);
  expect(light.isOn).toBe(true);
});

test('the switch shows what the cooler answers', async () => {
  const { light, written } = await phoneWith(coolerNamed(GRIPFROST_3));
  for (const on of [true, false]) {
    light.setLightState(on);
    await vi.advanceTimersByTimeAsync(0);
    expect(written.splice(0)).toEqual([
      [5, 1, 8, 0, Number(on)],
      [4, 1, 16, 0],
    ]);
    expect(light.cl53lightEffectParamBean.lightState).toBe(on);
  }
});

test('the Gripfrost 4Pro is switched by its effect', async () => {
  const cooler = coolerNamed(GRIPFROST_4);
  const { light, written, leave } = await phoneWith(cooler);
  light.setCL53LightMode(5);
  await vi.advanceTimersByTimeAsync(200);
  light.setLightState(false);
  expect(written.at(-1)).toEqual(frame(47, 1, 32, 0, 1, 0, 255, 255, 208, 7, 1, 255, 255, 255));
  leave();
  expect((await phoneWith(cooler)).light.cl53lightEffectParamBean.lightState).toBe(false);
  await vi.advanceTimersByTimeAsync(200);
  light.setLightState(true);
  expect(written.at(-1)).toEqual(frame(47, 1, 32, 0, 2, 0, 255, 255, 16, 14));
  expect((await phoneWith(cooler)).light.cl53lightEffectParamBean.lightState).toBe(true);
});
