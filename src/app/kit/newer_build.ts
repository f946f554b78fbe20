import { BehaviorSubject, type Subscription, switchMap, take } from 'rxjs';
import { system } from '../../plugins/phone/system';
import { Log } from './log';

/** How much is going on that a new start of the app would break off or lose. */
const unfinished = new BehaviorSubject(0);
const failed = new Set<string>();
let waiting: Subscription | undefined;

/** Keeps the app from being loaded anew, until the function that it answers is called. */
export function keepRunning() {
  unfinished.next(unfinished.value + 1);
  return () => unfinished.next(unfinished.value - 1);
}

/**
 * Loads the app anew when a piece of its code has failed to come twice: a newer build may have taken
 * its place. That waits for the user to be back from a game and done with what is unfinished, needs a
 * server that answers, and happens once for each piece, as it may be missing in the newest build too.
 */
export function bringNewerBuild({ payload: { message } }: VitePreloadErrorEvent) {
  if (!failed.has(message)) return void failed.add(message);
  if (sessionStorage[message]) return;
  waiting?.unsubscribe();
  waiting = unfinished
    .pipe(
      // What is unfinished holds it back as a game does, also when the server is already asked.
      switchMap((count) => (count ? ['paused'] : system.lifecycleState)),
      switchMap((state) => (state === 'paused' ? [] : fetch(location.href, { cache: 'no-store' }))),
      take(1),
    )
    .subscribe({
      next({ ok }) {
        if (!ok) return;
        sessionStorage[message] = 'gone';
        location.reload();
      },
      error: (error) => Log.i('NewerBuild', error),
    });
}
