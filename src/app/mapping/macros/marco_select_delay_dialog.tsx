import { ChevronRight } from 'lucide-preact';
import { showSheet, useClose } from '../../kit/navigation/navigation';
import type { MappedDevice } from '../../stored_games/rows';
import { type MessageKey, S } from '../../text/s';
import styles from './macro_pages.module.css';

const names = ['delayTimeLong', 'delayTimeNormal', 'delayTimeShort'] satisfies MessageKey[];

/** Milliseconds between the taps of a macro, in the order of the names. */
const delays: Record<MappedDevice, number[]> = {
  gamepad: [200, 100, 50],
  keyboard: [800, 400, 100],
};

/** Any other pause counts as short. */
function nameOfDelay(delay: number, deviceType: MappedDevice) {
  const index = delays[deviceType].indexOf(delay);
  return names[index] ?? 'delayTimeShort';
}

export const describeDelay = (delay: number, deviceType: MappedDevice) =>
  `${S[nameOfDelay(delay, deviceType)]}(${delay}ms)`;

interface DelayProps {
  delay: number;
  deviceType: MappedDevice;
}

/** Answers the pause that the user chooses, if any. */
export const selectDelayTime = (delay: number, deviceType: MappedDevice) =>
  showSheet<number>(<MarcoSelectDelayDialog delay={delay} deviceType={deviceType} />).closed;

function MarcoSelectDelayDialog({ delay, deviceType }: DelayProps) {
  const close = useClose<number>();
  const selected = nameOfDelay(delay, deviceType);
  return (
    <section className={styles.delays}>
      <h2>{S.delayTimeTitle}</h2>
      {delays[deviceType].map((preset, index) => {
        const isSelected = names[index] === selected;
        return (
          <button
            key={preset}
            type="button"
            aria-current={isSelected}
            onClick={() => close(preset)}
          >
            {isSelected && <ChevronRight size={18} />}
            {describeDelay(preset, deviceType)}
          </button>
        );
      })}
    </section>
  );
}
