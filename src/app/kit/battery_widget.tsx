import styles from './battery_widget.module.css';

/** A battery level in per cent as five segments. */
export function BatteryWidget({ level }: { level: number }) {
  const lit = litSegments(level);
  return (
    <span className={styles.battery} role="img" aria-label={`${level}%`}>
      {[1, 2, 3, 4, 5].map((segment) => (
        <i key={segment} className={segment <= lit ? styles.lit : undefined} />
      ))}
    </span>
  );
}

/** Every level but 0 lights the first segment, and each further one starts above a fifth. */
export const litSegments = (level: number) =>
  level === 0 ? 0 : Math.min(5, Math.max(1, Math.ceil(level / 20)));
