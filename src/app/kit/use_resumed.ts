import { useEffect, useRef } from 'preact/hooks';
import { filter } from 'rxjs';
import { type LifecycleState, system } from '../../plugins/phone/system';

/** Runs the newest `act` whenever the app comes into this state. */
export function useLifecycle(entered: LifecycleState, act: () => void) {
  const newest = useRef(act);
  newest.current = act;
  useEffect(() => {
    const entering = system.lifecycle.pipe(filter((state) => state === entered));
    const subscription = entering.subscribe(() => newest.current());
    return () => subscription.unsubscribe();
  }, [entered]);
}

/** Runs the newest `onResumed` whenever the user comes back to the app. */
export const useResumed = (onResumed: () => void) => useLifecycle('resumed', onResumed);
