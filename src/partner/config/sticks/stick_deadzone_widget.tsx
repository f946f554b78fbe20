import styles from './sticks.module.css';

const EDGE = 5;

/** How far a stick can be moved before the pad takes notice. */
export const StickDeadzoneWidget = ({ center }: { center: number }) => (
  <svg className={styles.deadzone} viewBox="-100 -100 200 200" aria-hidden="true">
    <circle r="100" />
    <circle className={styles.zone} r={Math.max(0, center - EDGE)} />
    <circle className={styles.middle} r="4" />
  </svg>
);
