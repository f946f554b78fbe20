import { SvgImage } from '../../app/kit/image_util';
import { S } from '../../app/text/partner_s';
import styles from './pad_keys.module.css';

export interface KeyProps {
  pressed: boolean;
  label: string;
  /** A picture that stands on a round key in place of its label. */
  image?: string;
  circular?: boolean;
}

export const KeyButtonComponent = ({
  pressed,
  label,
  image,
  circular = Boolean(image),
}: KeyProps) => (
  <span className={circular ? styles.roundKey : styles.key} data-pressed={pressed}>
    {image ? <SvgImage name={image} color="currentColor" size="60%" alt={label} /> : label}
  </span>
);

interface TriggerProps {
  side: 'left' | 'right';
  label: string;
  pressed: boolean;
  value: number;
}

/** How far it is pulled stands on its outer side. */
export function KeyLinearComponent({ side, label, pressed, value }: TriggerProps) {
  const travel = <span>{value}</span>;
  return (
    <div className={styles.trigger} data-pressed={pressed}>
      {side === 'left' && travel}
      <b>{label}</b>
      {side === 'right' && travel}
    </div>
  );
}

/** From the middle to the rim of its well, in hundredths of the knob. */
const REACH = 225;
const HALF = 32768;

/** The axes are signed 16-bit numbers; up is positive. */
export const KeyThumbComponent = ({ label, x, y }: { label: string; x: number; y: number }) => (
  <div className={styles.stick}>
    <span style={{ translate: `${(x * REACH) / HALF}% ${(-y * REACH) / HALF}%` }}>{label}</span>
  </div>
);

type Held<Key extends string> = Record<Key, boolean>;

const DIRECTIONS = ['up', 'left', 'right', 'down'] as const;

export const KeyDPadComponent = (held: Held<(typeof DIRECTIONS)[number]>) => (
  <div className={styles.crossShadow}>
    <div className={styles.cross}>
      {DIRECTIONS.map((direction) => (
        <span key={direction} className={styles.arm} data-pressed={held[direction]}>
          <SvgImage
            name={`pad_${direction}`}
            color="currentColor"
            size="67%"
            alt={S[`key_Dpad_${direction}`]}
          />
        </span>
      ))}
    </div>
  </div>
);

const FACE = ['y', 'x', 'b', 'a'] as const;

export const KeyABXYComponent = (held: Held<(typeof FACE)[number]>) => (
  <div className={styles.diamond}>
    {FACE.map((key) => (
      <KeyButtonComponent key={key} circular pressed={held[key]} label={key.toUpperCase()} />
    ))}
  </div>
);
