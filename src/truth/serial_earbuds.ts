import type { KeptEarbuds } from '../../simulator/accessories/earbuds/kept_earbuds';
import type { TwsEarbuds } from '../../simulator/accessories/earbuds/tws_earbuds';
import { Ek38Earbuds } from '../../simulator/accessories/ek38/ek38_earbuds';
import { Ek41Earbuds } from '../../simulator/accessories/ek41/ek41_earbuds';
import { serveQualcomm } from '../../simulator/accessories/vu40/qualcomm';
import { Vu40Earbuds } from '../../simulator/accessories/vu40/vu40_earbuds';
import { serveClassicBluetooth } from '../../simulator/phone/classic_bluetooth';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import type { BondedEarbudsModel } from '../app/earbuds/bonded_earbuds_model';
import type { BaseDeviceBean } from '../app/earbuds/earbuds_model';
import '../app/earbuds/ek38/tws_earphone_link';
import type { TwsEarphoneDevice } from '../app/earbuds/ek38/tws_earphone_device';
import { TwsEarphoneModel } from '../app/earbuds/ek38/tws_earphone_model';
import type { TwsModel } from '../app/earbuds/ek38/tws_model';
import '../app/earbuds/ek41/tws_ek41_earphone_link';
import { TwsEK41EarphoneModel } from '../app/earbuds/ek41/tws_ek41_earphone_model';
import '../app/earbuds/vu40/tws_nr_earphone_link';
import { TwsNrEarphoneModel } from '../app/earbuds/vu40/tws_nr_earphone_model';
import type { Pair } from './walk';

/** What one family can be told, beside what all can. */
type Talk = Pick<Pair, 'idle' | 'commands' | 'acts' | 'shown' | 'held'>;

/** Two pairs of one family, of which the second comes and goes. */
function twoPairs<Bean extends BaseDeviceBean, Earbuds extends KeptEarbuds>(
  model: BondedEarbudsModel<Bean>,
  [accessory, others]: Earbuds[],
  talkWith: (present: () => Earbuds) => Talk,
): Pair {
  if (!accessory || !others) throw new Error('two pairs, please');
  const present = () => (model.connectedDevice?.address === others.address ? others : accessory);
  const { acts, shown, held, ...talk } = talkWith(present);
  return {
    ...talk,
    accessory,
    acts: {
      ...acts,
      refusal() {
        present().refusesNext = true;
      },
      'a second pair comes or goes': () => others.inReach.next(!others.inReach.value),
      search() {
        if (model.state === 'SCANEND') void model.connect();
        else if (model.state !== 'CONNECTED') model.scan();
      },
      'no search': () => model.state === 'CONNECTED' || model.stopScan(),
    },
    shown: () => [model.state, shown()],
    held: () => ['CONNECTED', held()],
  };
}

/** Puts them beside the phone; the second is still away. */
function lay<Earbuds extends KeptEarbuds>(phone: SimulatedPhone, earbuds: Earbuds[]) {
  earbuds[1]?.inReach.next(false);
  serveClassicBluetooth(phone, earbuds);
  return earbuds;
}

const text = (bytes: number[]) => String.fromCharCode(...bytes);

const GESTURES = [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7];
const QUERY = 0;
const CHANGE = 0x40;

const twsTalk =
  <Bean extends TwsEarphoneDevice>(model: TwsModel<Bean>, modes: number[], acts: Pair['acts']) =>
  (present: () => TwsEarbuds): Talk => {
    const { deviceBean: bean } = model;
    return {
      commands: [
        ...[1, 2, 3, 5, 6, 7, 9, 13, 28].map((cell) => [QUERY, cell]),
        ...[2, 5, 6, 7, 9, 13].map((cell) => [CHANGE, cell]),
      ],
      acts: {
        ...acts,
        language: (random) => model.changeVoiceMode(random(2)),
        'in-ear detection': (random) => model.changeCheckInsert(random(2)),
        voice: (random) => void model.changeVoiceIndex(random(5)),
        volume: (random) => model.changeVoiceVolume(1 + random(16), () => {}),
        gesture: (random) =>
          bean.clickEvents && model.changeClickEvent(bean.clickEvents.with(random(12), random(9))),
        'all gestures': () => bean.clickEvents && model.changeClickEvent(GESTURES),
        'mode on the earbuds': (random) =>
          present().silent || present().changeMode(modes[random(modes.length)] ?? 0),
        update(random) {
          model.setOtaState('UPDATING');
          setTimeout(() => model.setOtaState(random(2) ? 'SUCCESS' : 'ERROR'), random(10_000));
        },
      },
      shown: () => [
        bean.version,
        [bean.processMode],
        bean.clickEvents,
        [bean.voiceMode],
        [bean.insertEarCheckEnable],
        [bean.voiceIndex],
        [bean.boxBattery, bean.leftBattery, bean.rightBattery],
      ],
      held: () => [
        text(present().read(1)),
        ...[2, 5, 6, 7, 9, 3].map((cell) => present().read(cell)),
      ],
    };
  };

export function ek38Earbuds(phone: SimulatedPhone): Pair {
  const earbuds = lay(phone, [new Ek38Earbuds(), new Ek38Earbuds(undefined, 'a friend’s')]);
  earbuds[1]?.write(13, [3]);
  const model = new TwsEarphoneModel();
  const { deviceBean: bean } = model;
  const talk = twsTalk(model, [0, 1], { mode: (random) => model.changeProcessMode(random(2)) });
  return twoPairs(model, earbuds, (present) => {
    const { shown, held, ...others } = talk(present);
    return {
      ...others,
      shown: () => [shown(), [bean.voiceVolume]],
      held: () => [held(), present().read(13)],
    };
  });
}

/** They don't tell how loud their prompts are. */
export function vu40Earbuds(phone: SimulatedPhone): Pair {
  const earbuds = lay(phone, [new Vu40Earbuds(), new Vu40Earbuds(undefined, 'a friend’s')]);
  serveQualcomm(phone, earbuds);
  const model = new TwsNrEarphoneModel();
  const { deviceBean: bean } = model;
  const talk = twsTalk(model, [0, 1, 0x10, 0x15, 0x20], {
    'noise control': (random) => model.setEarphoneMode(random(3)),
    'level of noise reduction'(random) {
      model.fitMode = random(5);
    },
    'music or games'(random) {
      model.musicGameMode = random(2);
    },
    equaliser: (random) => model.setEQ(random(6)),
  });
  return twoPairs(model, earbuds, (present) => {
    const { shown, held, ...others } = talk(present);
    return {
      ...others,
      shown: () => [shown(), bean.eqMode],
      held: () => [held(), present().preset],
    };
  });
}

/** They don't tell the language of their prompts. */
export function ek41Earbuds(phone: SimulatedPhone): Pair {
  const earbuds = lay(phone, [new Ek41Earbuds(), new Ek41Earbuds(undefined, 'a friend’s')]);
  const model = new TwsEK41EarphoneModel();
  const { deviceBean: bean } = model;
  return twoPairs(model, earbuds, (present) => ({
    idle: { 0: 0xff, 2: 0xff, 3: 0xff, 6: 0xff },
    commands: [
      ...[1, 2, 4, 5, 8, 12, 15, 255].map((item) => [0x27, item]),
      ...[0x20, 0x22, 0x25, 0x29, 0x2c, 0x2e].map((opcode) => [opcode]),
    ],
    acts: {
      'noise control': (random) => model.setEarphoneMode(random(3)),
      'music or games'(random) {
        model.musicGameMode = random(2);
      },
      light: () => model.changeLightMode(),
      equaliser: (random) => model.changeMusicEq(random(6)),
      language: (random) => model.changeVoiceMode(random(2)),
      gesture: (random) =>
        bean.clickEvents && model.changeClickEvent(bean.clickEvents.with(random(8), random(10))),
      'all gestures': () => bean.clickEvents && model.changeClickEvent([0, 0, 0, 0, 0, 0, 0, 0]),
      'mode on the earbuds': (random) =>
        present().silent || present().change(random(2) ? 8 : 12, random(2)),
    },
    shown: () => [
      bean.version,
      bean.clickEvents,
      [bean.leftBattery, bean.rightBattery, bean.boxBattery],
      [0, bean.eqMode],
      [bean.workMode],
      [bean.processMode],
      [bean.lightMode],
    ],
    held: () => [
      text(present().read(2)),
      ...[5, 1, 4, 8, 12, 15].map((item) => present().read(item)),
    ],
  }));
}
