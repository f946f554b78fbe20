import { useEffect, useState } from 'preact/hooks';

const DURATION = 2000;

/** Whether a tip is shown: for a while after each call of `show`. */
export function useTip() {
  const [newest, setNewest] = useState<object>();
  useEffect(() => {
    const timer = setTimeout(() => setNewest(undefined), DURATION);
    return () => clearTimeout(timer);
  }, [newest]);
  return { isShown: !!newest, show: () => setNewest({}) };
}
