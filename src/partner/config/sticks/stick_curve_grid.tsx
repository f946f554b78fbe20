import { useRef, useState } from 'preact/hooks';
import { arrows, followFinger } from '../../../app/kit/follow_finger';
import { S } from '../../../app/text/partner_s';
import {
  type Curve,
  HEIGHT,
  indexUnder,
  moved,
  placeOf,
  pointBeside,
  pointUnder,
  WIDTH,
} from './curve_grid';
import styles from './sticks.module.css';

interface StickCurveGridProps {
  /** What a screen reader says. */
  label: string;
  curve: Curve;
  /** Drawn in grey, to compare with. */
  base: Curve;
  editable: boolean;
  /** Is given the new curve once the finger leaves. */
  onChanged: (curve: Curve) => void;
}

const pathOf = (curve: Curve) => `M0 ${HEIGHT}L${curve.map(placeOf).join('L')}L${WIDTH} 0`;

/** How far the pad takes a stick for moved. It shows its owner's curve, but for a drag. */
export function StickCurveGrid({ label, curve, base, editable, onChanged }: StickCurveGridProps) {
  const [dragged, drag] = useState<Curve>();
  const shown = dragged ?? curve;
  /** A point that was only touched is the one that the next finger moves, wherever that begins. */
  const taken = useRef<number>(undefined);

  const finish = () => {
    if (!dragged) return;
    taken.current = undefined;
    drag(undefined);
    onChanged(dragged);
  };
  const finger = followFinger(WIDTH, {
    down: (x) => {
      taken.current ??= indexUnder(x, shown);
    },
    move: (x, y) => drag(moved(shown, taken.current ?? 1, pointUnder(x, y))),
    up: finish,
  });
  return (
    <figure className={styles.figure}>
      <small>{S.output}</small>
      <div
        className={`${styles.grid} ${editable ? styles.editable : ''}`}
        {...(editable && finger)}
      >
        <svg viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
          <title>{label}</title>
          <path className={styles.base} d={`M0 -5V${HEIGHT}H${WIDTH + 5}${pathOf(base)}`} />
          <path className={styles.line} d={pathOf(shown)} />
          {editable &&
            shown.map((point, index) => (
              <circle
                key={index}
                r="8"
                transform={`translate(${placeOf(point)})`}
                role="slider"
                tabIndex={0}
                aria-label={`${label} ${index + 1}`}
                aria-valuenow={point[0]}
                aria-valuetext={`${point}`}
                onKeyDown={(event) => {
                  const arrow = arrows[event.key];
                  if (!arrow) return;
                  event.preventDefault();
                  drag(moved(shown, index, pointBeside(point, arrow)));
                }}
                onKeyUp={finish}
              />
            ))}
        </svg>
      </div>
      <footer>
        <small>{S.stick}</small>
        <small>{S.input}</small>
        <output>{shown.map((point) => `(${point})`).join(' - ')}</output>
      </footer>
    </figure>
  );
}
