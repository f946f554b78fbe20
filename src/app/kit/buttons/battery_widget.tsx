import { between } from '../between';
import { SvgImage } from '../image_util';
import styles from './battery_widget.module.css';

/** A battery level in per cent as five segments. More than 100 says that it is not known. */
export function BatteryWidget({ level }: { level: number }) {
  if (level > 100) return <span>--</span>;
  return (
    <span className={styles.battery} role="img" aria-label={`${level}%`}>
      {[1, 2, 3, 4, 5].map((segment) => (
        <SvgImage
          key={segment}
          name="battery"
          color={segment <= litSegments(level) ? 'black' : '#00000033'}
        />
      ))}
    </span>
  );
}

/** Every level but 0 lights the first segment, and each further one starts above a fifth. */
export const litSegments = (level: number) =>
  level === 0 ? 0 : between(1, Math.ceil(level / 20), 5);
