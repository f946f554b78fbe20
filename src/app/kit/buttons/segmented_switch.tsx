import { system } from '../../../plugins/phone/system';
import { SvgImage } from '../image_util';
import styles from './segmented_switch.module.css';

export interface Segment {
  value: number;
  label: string;
  icon?: string;
}

interface SegmentedSwitchProps {
  segments: Segment[];
  /** Of the marked segment; nothing marks none. */
  value?: number;
  disable?: boolean;
  /** A tap is not felt. */
  isQuiet?: boolean;
  /** Runs when another segment is tapped. */
  onChanged: (value: number) => void;
  /** In place of the look of one bar. */
  className?: string;
}

/** One of a few values, all of them in sight. */
export function SegmentedSwitch(props: SegmentedSwitchProps) {
  const { segments, value, disable, isQuiet, onChanged, className = styles.switch } = props;
  const choose = (chosen: number) => {
    if (chosen === value) return;
    onChanged(chosen);
    if (!isQuiet) void system.mediumImpact();
  };
  return (
    <div className={className}>
      {segments.map(({ value: own, label, icon }) => (
        <button
          key={own}
          type="button"
          aria-pressed={own === value}
          disabled={disable}
          onClick={() => choose(own)}
        >
          {icon && <SvgImage name={icon} color="currentColor" size="min(24px, 24 * var(--w))" />}
          <span>{label}</span>
        </button>
      ))}
    </div>
  );
}
