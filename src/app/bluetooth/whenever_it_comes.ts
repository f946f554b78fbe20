import { filter, Subscription, startWith, withLatestFrom } from 'rxjs';
import { system } from '../../plugins/phone/system';
import type { LowEnergyAccessory } from './low_energy_accessory';

interface Playing extends LowEnergyAccessory {
  /** The game that was started last, as long as the accessory has its keys. */
  game?: string;
}

let following = Subscription.EMPTY;

/**
 * Does something for each accessory of a kind that comes while the user is in the game that has just
 * been started. Phones lead back to it after a look into the app.
 */
export function wheneverItComes(model: Playing, act: () => unknown) {
  const { game } = model;
  const state = system.lifecycle.pipe(startWith('paused'));
  const comes = model.opened.pipe(withLatestFrom(state));
  following.unsubscribe();
  following = comes
    .pipe(filter(([, state]) => state === 'paused' && model.game === game))
    .subscribe(act);
}
