import { useEffect, useRef } from 'preact/hooks';
import { filter } from 'rxjs';
import { system } from '../../plugins/phone/system';

/** Runs the newest `onResumed` whenever the user comes back to the app. */
export function useResumed(onResumed: () => void) {
  const newest = useRef(onResumed);
  newest.current = onResumed;
  useEffect(() => {
    const resumed = system.lifecycle.pipe(filter((state) => state === 'resumed'));
    const subscription = resumed.subscribe(() => newest.current());
    return () => subscription.unsubscribe();
  }, []);
}
