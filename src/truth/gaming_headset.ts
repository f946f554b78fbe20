import { GamingHeadset, headsetCommands } from '../../simulator/accessories/headset/gaming_headset';
import { serveHeadset } from '../../simulator/accessories/headset/headset_channel';
import { serveClassicBluetooth } from '../../simulator/phone/classic_bluetooth';
import type { SimulatedPhone } from '../../simulator/phone/simulated_phone';
import { headsetLight } from '../app/headset/headset_light';
import '../app/headset/headset_link';
import { headsetMode } from '../app/headset/headset_mode';
import { HeadsetModel } from '../app/headset/headset_model';
import type { Pair, Random } from './walk';

const IMAGE = 'new.bin';
const image = new TextEncoder().encode('headset firmware 1.0.6\n');

export function gamingHeadset(phone: SimulatedPhone): Pair {
  const accessory = new GamingHeadset();
  serveHeadset(phone, accessory, serveClassicBluetooth(phone).add(accessory));
  const model = new HeadsetModel();
  const changeLight = (change: (random: Random) => void) => (random: Random) => {
    change(random);
    void model.sendLedColorParam();
  };
  return {
    accessory,
    tellsUnasked: true,
    commands: Object.values(headsetCommands),
    acts: {
      mode: (random) => void model.setPlayMode(random(2) === 1),
      'music with LHDC or without': (random) => void model.setPlayMode(false, random(2) === 1),
      'light switch': changeLight((random) => {
        headsetLight.isOn = random(2) === 1;
      }),
      'light speed': changeLight((random) => {
        headsetLight.speed = random(3);
      }),
      'light colour': changeLight((random) =>
        headsetLight.setColor(random(2) === 1, [0xff0000, 0xff00ff, 0x00ffff][random(3)] ?? 0),
      ),
      async update(random) {
        accessory.transfers = random(2) ? 'succeed' : 'fail';
        await phone.disk.change(IMAGE, () => image);
        await model.startOta(IMAGE, () => {});
      },
      refusal() {
        accessory.refusesNext = true;
      },
      'mode on the headset': (random) =>
        accessory.silent || accessory.changeMode([1, 3, 0x0b][random(3)] ?? 1),
    },
    shown: () => ({
      isConnected: model.isConnected,
      version: model.device?.version,
      battery: model.battery,
      isGame: headsetMode.isGame,
      hasLhdc: headsetMode.isGame || headsetMode.hasLhdc,
      light: headsetLight.command(headsetMode.isGame).slice(3),
    }),
    held: () => {
      const [mode] = accessory.read(3);
      return {
        isConnected: true,
        version: accessory.version,
        battery: accessory.battery,
        isGame: mode === 1,
        hasLhdc: mode !== 3,
        light: accessory.read(4),
      };
    },
  };
}
