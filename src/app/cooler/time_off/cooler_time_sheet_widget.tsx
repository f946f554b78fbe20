import { useState } from 'preact/hooks';
import { DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { showSheet, useClose } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import styles from './cooler_time_sheet_widget.module.css';
import { TimePickWidget } from './time_pick_widget';
import { choiceFor, hourChoices, minuteChoices } from './wheel_times';

interface CoolerTimeSheetProps {
  hasQuarters: boolean;
  minutes: number;
}

/** Lets the user choose a time; answers its minutes, or nothing. */
export const showCoolerTimeSheet = (hasQuarters = false, minutes: number) =>
  showSheet<number>(<CoolerTimeSheetWidget {...{ hasQuarters, minutes }} />).closed;

function CoolerTimeSheetWidget({ hasQuarters, minutes: initial }: CoolerTimeSheetProps) {
  const close = useClose<number>();
  const [hours, setHours] = useState(choiceFor(hourChoices, Math.trunc(initial / 60)));
  const [wanted, setWanted] = useState(initial % 60);
  const choices = minuteChoices(hasQuarters, hours);
  const minutes = choiceFor(choices, wanted);
  return (
    <section className={styles.panel}>
      <h2>{S.cooler_time_off_set_time}</h2>
      <div className={styles.wheels}>
        <TimePickWidget
          unit={S.cooler_time_off_hour}
          choices={hourChoices}
          value={hours}
          onChanged={setHours}
          align="end"
        />
        <TimePickWidget
          key={choices.length}
          unit={S.cooler_time_off_minute}
          choices={choices}
          value={minutes}
          onChanged={setWanted}
          align="start"
        />
      </div>
      <DialogButtons
        cancel={{ label: S.buttonCancel, onTap: () => close() }}
        confirm={{ label: S.confirm, onTap: () => close(hours * 60 + minutes) }}
      />
    </section>
  );
}
