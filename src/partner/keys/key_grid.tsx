import type { ComponentChildren } from 'preact';
import styles from './key_grid.module.css';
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
