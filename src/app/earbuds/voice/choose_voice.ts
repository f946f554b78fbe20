import { exhaustMap, filter, interval, take } from 'rxjs';
import type { TwsEarphoneModel } from '../ek38/tws_earphone_model';

/** Earbuds start anew with a new voice; only then can it be chosen. */
const RESTART = 5000;
/** Some take longer, but not for ever. */
const ATTEMPTS = 12;

/** Selects a voice that has just been installed, as soon as the earbuds with this address take it. */
export function chooseVoice(type: number, model: TwsEarphoneModel, address: string | undefined) {
  interval(RESTART)
    .pipe(
      take(ATTEMPTS),
      filter(() => model.connectedDevice?.address === address),
      exhaustMap(() => model.changeVoiceIndex(type)),
      filter(Boolean),
      take(1),
    )
    .subscribe();
}
