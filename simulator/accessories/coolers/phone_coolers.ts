import type { Accessory } from '../../panel/bench_row';
import { reachRow } from '../../phone/kept_reach';
import { KeptRecord, type TextStore } from '../../phone/storage';
import { coolerTypes } from './cooler_types';
import { PhoneCooler } from './phone_cooler';

/** One cooler of each type, of which one at a time lies near the phone. */
export function phoneCoolers(texts: TextStore) {
  const coolers = coolerTypes.map(
    (type, index) => new PhoneCooler(type, `C0:00:00:00:00:0${index + 1}`, texts, index === 0),
  );
  const options = Object.fromEntries(
    coolers.map(({ name }) => [name, name.replace('Varnel Kite ', '')]),
  );
  const choice = new KeptRecord(texts, 'accessories/cooler', { name: coolers[0]?.name });
  const chosen = () =>
    coolers.find(({ name }) => name === choice.value.name) ?? (coolers[0] as PhoneCooler);
  const bench: Accessory = {
    name: 'Phone cooler',
    rows: () => [
      reachRow(chosen().near),
      {
        label: 'Type',
        value: chosen().name,
        options,
        set(name: string) {
          chosen().near.next(false);
          choice.change({ name });
          chosen().near.next(true);
        },
      },
      ...chosen().rows(),
    ],
  };
  return { coolers, bench };
}
