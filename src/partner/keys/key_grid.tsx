import type { ComponentChildren } from 'preact';
import styles from './keys.module.css';
import { PadKey } from './pad_key';

interface KeyGridProps {
  /** Row by row. */
  keys: number[];
  columns?: number;
  look?: 'round' | 'tile';
  /** What stands on a key; they are the pad's unless it says otherwise. */
  draw?: (key: number) => ComponentChildren;
  isSelected: (key: number) => boolean;
  isDisabled?: (key: number) => boolean;
  onTap: (key: number) => void;
}

/** What a key can stand for; the last one does nothing. */
export const mappableKeys = [
  ...[0, 1, 3, 4],
  ...[16, 17, 18, 19],
  ...[6, 8, 7, 9],
  ...[13, 14, 10, 11],
  ...[23, 24, 25, 26],
  2,
];

/** Keys to choose from. */
export const KeyGrid = ({
  keys,
  columns = 4,
  look = 'round',
  draw = (key) => <PadKey id={key} />,
  isSelected,
  isDisabled,
  onTap,
}: KeyGridProps) => (
  <div className={styles[look]} style={{ gridTemplateColumns: `repeat(${columns}, 1fr)` }}>
    {keys.map((key) => (
      <button
        key={key}
        type="button"
        aria-pressed={isSelected(key)}
        disabled={isDisabled?.(key)}
        onClick={() => onTap(key)}
      >
        <span>{draw(key)}</span>
      </button>
    ))}
  </div>
);
