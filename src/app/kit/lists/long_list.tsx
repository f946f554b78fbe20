import type { ComponentChildren } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';

interface LongListProps {
  length: number;
  /** A length of CSS that all rows have. */
  rowHeight: string;
  children: (index: number) => ComponentChildren;
}

/** Drawn beyond what is seen, so that no finger is faster. */
const MORE = 4;
/** Drawn before anything is measured. */
const FIRST_ROWS = 8;

/** A list of which only those rows are drawn that are seen, wherever it scrolls. */
export function LongList({ length, rowHeight, children }: LongListProps) {
  const list = useRef<HTMLUListElement>(null);
  const [first, setFirst] = useState(0);
  const [count, setCount] = useState(FIRST_ROWS);
  useEffect(() => {
    const element = list.current;
    if (!element || length === 0) return;
    const look = () => {
      const { top, height } = element.getBoundingClientRect();
      const row = height / length;
      if (row === 0) return;
      setFirst(Math.max(0, Math.floor(-top / row) - MORE));
      setCount(Math.ceil(innerHeight / row) + 2 * MORE);
    };
    look();
    const events = ['scroll', 'resize'];
    for (const event of events) addEventListener(event, look, { capture: true, passive: true });
    return () => {
      for (const event of events) removeEventListener(event, look, { capture: true });
    };
  }, [length]);

  const start = Math.min(first, Math.max(0, length - count));
  const rows = Array.from({ length: Math.min(count, length - start) }, (_, row) => start + row);
  return (
    <ul
      ref={list}
      style={{
        boxSizing: 'border-box',
        height: `calc(${length} * ${rowHeight})`,
        paddingTop: `calc(${start} * ${rowHeight})`,
      }}
    >
      {rows.map(children)}
    </ul>
  );
}
