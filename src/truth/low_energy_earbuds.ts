import type { LowEnergyEarbuds } from '../../simulator/accessories/earbuds/low_energy_earbuds';
import * as ek44 from '../../simulator/accessories/ek44/ek44_earbuds';
import * as ek50 from '../../simulator/accessories/ek50/ek50_earbuds';
import { serveBluetoothLe } from '../../simulator/phone/bluetooth_le';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import '../app/earbuds/ek44/tws_ek44_earphone_link';
import { TwsEK44EarphoneModel } from '../app/earbuds/ek44/tws_ek44_earphone_model';
import '../app/earbuds/ek50/tws_ek50_earphone_link';
import { TwsEK50EarphoneModel } from '../app/earbuds/ek50/tws_ek50_earphone_model';
import type { Pair } from './walk';

/** The app keeps what it knows of an accessory by its id, so each one has its own. */
let made = 0;

/** A pair whose user has just begun to look for it. */
function pairOf(
  earbuds: LowEnergyEarbuds,
  model: TwsEK44EarphoneModel | TwsEK50EarphoneModel,
  [noise = 0, ...others]: number[],
): Pick<Pair, 'accessory' | 'tellsUnasked' | 'commands' | 'held'> & { acts: Pair['acts'] } {
  model.addListener(() => model.state === 'SCANEND' && model.connect());
  model.scan();
  return {
    accessory: earbuds,
    tellsUnasked: true,
    commands: [noise, ...others].map((cell) => [cell]),
    acts: {
      refusal() {
        earbuds.refusesNext = true;
      },
      volume: (random) => model.changeVoiceVolume(random(17), () => {}),
      voice: (random) => model.changeVoiceMode(random(2)),
      noise: (random) => model.setEarphoneMode(random(3), random(3)),
      'music or games'(random) {
        model.musicGameMode = random(2);
      },
      'noise on the earbuds': (random) =>
        earbuds.silent || earbuds.change(noise, earbuds.read(noise).with(0, random(3))),
    },
    held: () => ['CONNECTED', ...[noise, ...others].map((cell) => earbuds.read(cell))],
  };
}

export function ek44Earbuds(phone: SimulatedPhone): Pair {
  const earbuds = new ek44.Ek44Earbuds(undefined, `44:${made++}`);
  serveBluetoothLe(phone, [earbuds]);
  const model = new TwsEK44EarphoneModel();
  const { deviceBean: bean } = model;
  const cells = [5, 1, 3, 4, 6, 7, 8, 11, 16, 18];
  const pair = pairOf(earbuds, model, cells);
  return {
    ...pair,
    idle: { 0: 0xff, 2: 0xff, 3: 0xff },
    acts: {
      ...pair.acts,
      microphone(random) {
        model.micMode = random(2);
      },
      'in-ear detection': (random) => model.changeInsertCheck(random(2)),
      touch: (random) => model.changeTouchMode(random(2)),
      gesture: (random) => model.changeClickEvent({ [1 + random(5)]: random(10) }),
    },
    shown: () => [
      model.state,
      [bean.processMode, bean.processLevel],
      Object.entries(bean.clickEvents ?? {})
        .flat()
        .map(Number),
      [bean.touchMode],
      [bean.insertCheck],
      [bean.workMode],
      [bean.micMode],
      [bean.voiceVolume],
      [bean.voiceMode],
      [bean.leftBattery, bean.rightBattery, bean.boxBattery],
      bean.version.split('.').map(Number),
    ],
  };
}

export function ek50Earbuds(phone: SimulatedPhone): Pair {
  const earbuds = new ek50.Ek50Earbuds(undefined, `50:${made++}`);
  serveBluetoothLe(phone, [earbuds]);
  const model = new TwsEK50EarphoneModel();
  const { deviceBean: bean } = model;
  const pair = pairOf(earbuds, model, [118, 116, 120, 123, 124, 129, 3]);
  return {
    ...pair,
    idle: { 0: 0xff, 2: 0xff },
    acts: {
      ...pair.acts,
      gesture: (random) =>
        bean.clickEvents && model.changeClickEvent(bean.clickEvents.with(random(12), random(9))),
    },
    shown: () => [
      model.state,
      [bean.processMode, 0, bean.processLevel],
      [0, bean.battery],
      [bean.workMode],
      bean.clickEvents,
      [bean.voiceMode],
      [bean.voiceVolume],
      bean.version.split('.').map(Number),
    ],
  };
}
