import { serveBluetoothLe } from '../phone/bluetooth_le';
import { serveClassicBluetooth } from '../phone/classic_bluetooth';
import { servePlumageSerial } from '../phone/plumage_serial';
import { SimulatedLink } from '../phone/simulated_link';
import type { SimulatedPhone } from '../phone/simulated_phone';
import { keptSwitch } from '../phone/storage';
import { accessories, firstPaired } from './accessories';
import type { Accessory, Link, Meet } from './accessory';

/** An accessory and the way on which it meets the phone. */
export interface Neighbour {
  accessory: Accessory;
  link?: Link;
}

/**
 * Puts the accessories around a phone. Those that are paired with it come at once, the others when
 * it first looks for somebody. Answers how to let all of them come.
 */
export function surround(phone: SimulatedPhone) {
  const classic = serveClassicBluetooth(phone);
  const lowEnergy = serveBluetoothLe(phone);
  servePlumageSerial(phone);

  const arrivals = Object.entries(accessories).map(([folder, load]) => {
    const paired = keptSwitch(phone.texts, `phone/paired/${folder}`, folder === firstPaired);
    const welcome = (meet: Meet) => {
      const links = new Map<unknown, Link>();
      const newcomers = meet({
        phone,
        classic(accessory) {
          const link = classic.add(accessory, paired);
          links.set(accessory, link);
          return link;
        },
        lowEnergy: (accessory) =>
          links.set(accessory, lowEnergy.add(new SimulatedLink(phone, accessory))),
      });
      phone.accessories.push(...newcomers);
      return newcomers.map((accessory): Neighbour => ({ accessory, link: links.get(accessory) }));
    };
    let arrival: Promise<Neighbour[]> | undefined;
    const arrive = () => {
      arrival ??= load().then((folder) => welcome(folder.default));
      return arrival;
    };
    if (paired.value) void arrive();
    return arrive;
  });

  const lookAround = async () => (await Promise.all(arrivals.map((arrive) => arrive()))).flat();
  phone.lookAround = lookAround;
  return lookAround;
}
