import { filter, takeUntil } from 'rxjs';
import { system } from '../../plugins/phone/system';
import type { LowEnergyAccessory } from './low_energy_accessory';

/** Does something for each accessory of a kind that comes while the user is in a game. */
export function wheneverItComes({ opened }: LowEnergyAccessory, act: () => unknown) {
  const end = system.lifecycle.pipe(filter((state) => state === 'resumed'));
  opened.pipe(takeUntil(end)).subscribe(act);
}
