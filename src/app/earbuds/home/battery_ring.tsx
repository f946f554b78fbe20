import type { ComponentChildren } from 'preact';
import styles from './battery_ring.module.css';

interface BatteryRingProps {
  /** What the battery is in. */
  label: string;
  icon: ComponentChildren;
  /** Percent; nothing, or more than 100, while it is not known. */
  level?: number;
}

/** A battery as an icon in a ring that closes with its charge. Drawn in the colour of its texts. */
export function BatteryRing({ label, icon, level }: BatteryRingProps) {
  const isKnown = level !== undefined && level <= 100;
  const text = isKnown ? `${level}%` : '--';
  return (
    <div
      className={isKnown ? styles.battery : styles.unknown}
      role="img"
      aria-label={`${label} ${text}`}
    >
      <svg viewBox="0 0 44 44" aria-hidden>
        <circle cx="22" cy="22" r="20.5" />
        {isKnown && level > 0 && (
          <circle cx="22" cy="22" r="20.5" pathLength="100" stroke-dasharray={`${level} 200`} />
        )}
      </svg>
      <i>{icon}</i>
      <span>{text}</span>
    </div>
  );
}
