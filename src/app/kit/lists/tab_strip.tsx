import { useLayoutEffect, useRef } from 'preact/hooks';
import styles from './tab_strip.module.css';

interface TabStripProps {
  labels: string[];
  current: number;
  onSelect: (index: number) => void;
}

/** The names of pages that lie side by side. Where they find no room, the current one is in the middle. */
export function TabStrip({ labels, current, onSelect }: TabStripProps) {
  const strip = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const tabs = strip.current as HTMLElement;
    const { offsetLeft, offsetWidth } = tabs.children[current] as HTMLElement;
    tabs.scrollLeft = offsetLeft - tabs.offsetLeft - (tabs.clientWidth - offsetWidth) / 2;
  }, [current, labels.join()]);
  return (
    <nav className={styles.tabs} ref={strip}>
      {labels.map((label, index) => (
        <button
          key={index}
          type="button"
          aria-current={index === current}
          onClick={() => onSelect(index)}
        >
          {label}
        </button>
      ))}
    </nav>
  );
}
