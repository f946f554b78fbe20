import {
  catchError,
  endWith,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
  takeWhile,
  timer,
} from 'rxjs';
import { Log } from '../kit/log';

/** How long an accessory may say nothing while it takes something. */
const LONGEST_STEP = 120_000;

/**
 * Tells whether an accessory has taken all that is written into it. Long silence and a failed start
 * count as no; what the accessory says after a silence still counts. Of each event `read` answers the
 * progress in percent, or how it has ended.
 */
export const endsOf = <Event>(
  events: Observable<Event>,
  read: (event: Event) => number | boolean | undefined,
  onProgress: (percent: number) => void,
) =>
  events.pipe(
    map((event) => {
      const told = read(event);
      if (typeof told === 'number') onProgress(told);
      return told;
    }),
    catchError((error) => {
      Log.i('endsOf', error);
      return of(false);
    }),
    endWith(false),
    takeWhile((told) => typeof told !== 'boolean', true),
    startWith(undefined),
    switchMap((told) =>
      typeof told === 'boolean' ? of(told) : timer(LONGEST_STEP).pipe(map(() => false)),
    ),
  );
