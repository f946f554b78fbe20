import { concat, exhaustMap, filter, map, type Observable, of, startWith, timer } from 'rxjs';

const PRAISE = 3000;

/** Whether to praise the user, who has just made the practised gesture. */
export const successes = (gesture: number, reported: Observable<number>) =>
  reported.pipe(
    filter((made) => made === gesture),
    exhaustMap(() => concat(of(true), timer(PRAISE).pipe(map(() => false)))),
    startWith(false),
  );
