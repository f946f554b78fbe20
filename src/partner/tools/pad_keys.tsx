import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { ChangeNotifier, useStore } from '../../app/kit/change_notifier';
import { SvgImage } from '../../app/kit/image_util';
import { gamePadKeyName } from '../pad/definitions';
import { type KeyReport, released } from './key_report';
import styles from './pad_keys.module.css';

/** Lets each key draw itself anew when it moves, and no other. */
export class ShownReport extends ChangeNotifier {
  private report = released;

  get value() {
    return this.report;
  }

  set value(report: KeyReport) {
    this.report = report;
    this.notifyListeners();
  }
}

/** What the keys show that stand within. */
export const PadKeys = createContext(new ShownReport());

function useReport<Value>(part: (report: KeyReport) => Value) {
  const report = useContext(PadKeys);
  return useStore(report.addListener, () => part(report.value));
}
const useHeld = (id: number) => useReport(({ keys }) => Boolean((keys >>> id) & 1));

interface KeyProps {
  id: number;
  /** Where it has no name of its own. */
  label?: string;
  /** A picture that stands on a round key in place of its name. */
  image?: string;
  circular?: boolean;
}

export const KeyButtonComponent = ({
  id,
  label = gamePadKeyName(id) ?? '',
  image,
  circular = Boolean(image),
}: KeyProps) => (
  <span className={circular ? styles.roundKey : styles.key} data-pressed={useHeld(id)}>
    {image ? <SvgImage name={image} color="currentColor" size="60%" alt={label} /> : label}
  </span>
);

/** A trigger. How far it is pulled stands on its outer side. */
export function KeyLinearComponent({ id, side }: { id: number; side: 'left' | 'right' }) {
  const travel = <span>{useReport(({ triggers }) => triggers[side])}</span>;
  return (
    <div className={styles.trigger} data-pressed={useHeld(id)}>
      {side === 'left' && travel}
      <b>{gamePadKeyName(id)}</b>
      {side === 'right' && travel}
    </div>
  );
}

/** From the middle to the rim of its well, in hundredths of the knob. */
const REACH = 225;
const HALF = 32768;

/** A stick; up is positive. */
export function KeyThumbComponent({ label, side }: { label: string; side: 'left' | 'right' }) {
  const { x, y } = useReport(({ sticks }) => sticks[side]);
  return (
    <div className={styles.stick}>
      <span style={{ translate: `${(x * REACH) / HALF}% ${(-y * REACH) / HALF}%` }}>{label}</span>
    </div>
  );
}

export const KeyDPadComponent = () => (
  <div className={styles.crossShadow}>
    <div className={styles.cross}>
      <Arm id={16} image="pad_up" />
      <Arm id={18} image="pad_left" />
      <Arm id={19} image="pad_right" />
      <Arm id={17} image="pad_down" />
    </div>
  </div>
);

const Arm = ({ id, image }: { id: number; image: string }) => (
  <span className={styles.arm} data-pressed={useHeld(id)}>
    <SvgImage name={image} color="currentColor" size="67%" alt={gamePadKeyName(id)} />
  </span>
);

export const KeyABXYComponent = () => (
  <div className={styles.diamond}>
    <KeyButtonComponent circular id={4} />
    <KeyButtonComponent circular id={3} />
    <KeyButtonComponent circular id={1} />
    <KeyButtonComponent circular id={0} />
  </div>
);
