import { Ek38Earbuds } from '../../simulator/accessories/ek38/ek38_earbuds';
import { serveClassicBluetooth } from '../../simulator/phone/classic_bluetooth';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import '../app/earbuds/ek38/tws_earphone_link';
import { TwsEarphoneModel } from '../app/earbuds/ek38/tws_earphone_model';
import type { Pair, Random } from './walk';

const GESTURES = [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7];
const QUERY = 0;
const CHANGE = 0x40;

export function ek38Earbuds(phone: SimulatedPhone): Pair {
  const accessory = new Ek38Earbuds();
  const others = new Ek38Earbuds(undefined, 'a friend’s');
  others.write(13, [3]);
  others.inReach.next(false);
  serveClassicBluetooth(phone, [accessory, others]);
  const model = new TwsEarphoneModel();
  const { deviceBean: bean } = model;
  const present = () => (model.connectedDevice?.address === others.address ? others : accessory);
  return {
    accessory,
    commands: [
      ...[1, 2, 3, 5, 6, 7, 9, 13, 28].map((cell) => [QUERY, cell]),
      ...[2, 5, 6, 7, 9, 13].map((cell) => [CHANGE, cell]),
    ],
    acts: {
      mode: (random) => model.changeProcessMode(random(2)),
      language: (random) => model.changeVoiceMode(random(2)),
      'in-ear detection': (random) => model.changeCheckInsert(random(2)),
      voice: (random) => void model.changeVoiceIndex(random(5)),
      volume: (random) => model.changeVoiceVolume(1 + random(16), () => {}),
      gesture(random: Random) {
        if (bean.clickEvents) model.changeClickEvent(bean.clickEvents.with(random(12), random(9)));
      },
      'all gestures': () => bean.clickEvents && model.changeClickEvent(GESTURES),
      refusal() {
        present().refusesNext = true;
      },
      'mode on the earbuds': (random) => present().silent || present().changeMode(random(2)),
      'a second pair comes or goes': () => others.inReach.next(!others.inReach.value),
      search() {
        if (model.state === 'SCANEND') void model.connect();
        else if (model.state !== 'CONNECTED') model.scan();
      },
      'no search': () => model.state === 'CONNECTED' || model.stopScan(),
      update(random) {
        model.setOtaState('UPDATING');
        setTimeout(() => model.setOtaState(random(2) ? 'SUCCESS' : 'ERROR'), random(10_000));
      },
    },
    shown: () => [
      [bean.processMode],
      bean.clickEvents,
      [bean.voiceMode],
      [bean.insertEarCheckEnable],
      [bean.voiceIndex],
      [bean.voiceVolume],
      [bean.boxBattery, bean.leftBattery, bean.rightBattery],
      bean.version,
      model.state,
    ],
    held: () => [
      ...[2, 5, 6, 7, 9, 13, 3].map((cell) => present().read(cell)),
      String.fromCharCode(...present().read(1)),
      'CONNECTED',
    ],
  };
}
