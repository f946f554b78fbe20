import { S } from '../../../app/text/partner_s';
import styles from './motion.module.css';
import { bandTop, curvePath, HEIGHT, WIDTH } from './motion_curve';

const lines = (count: number, draw: (at: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(20 + index * 10)).join('');

const ground = (
  <>
    <path d={lines(14, (y) => `M20 ${y}H290`) + lines(28, (x) => `M${x} 20V160`)} />
    <path className={styles.axes} d="M20 15V160H295" />
  </>
);

interface BesselGridProps {
  curve: number;
  compensation: number;
}

/** How strongly the pad answers to motion. */
export function BesselGrid({ curve, compensation }: BesselGridProps) {
  const top = bandTop(compensation);
  return (
    <figure className={styles.grid}>
      <svg viewBox={`0 0 ${WIDTH} ${HEIGHT}`} aria-hidden="true">
        {ground}
        <path className={styles.band} d={`M20 ${top}H290V160H20Z`} />
        <path className={styles.curve} d={curvePath(curve, compensation)} />
      </svg>
      <small>{S.output}</small>
      <small>{S.sensor}</small>
      <small>{S.input}</small>
    </figure>
  );
}
