import { CircleCheck, CircleX } from 'lucide-preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import type { Subscription } from 'rxjs';
import { showPopup, useBackHandler, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { askToEnd, DialogCard } from '../kit/dialog_card';
import { ThemeButton } from '../kit/theme_button';
import { say } from '../pad/pad_connection';
import { usePad } from '../pad/use_pad';
import { type Calibration, calibrationFrame, type Ending, endingsOf } from './calibrations';

const PAGE_FOLLOWS_AFTER = 200;

/**
 * Lets the calling page calibrate a part of the pad. How that ends is told on a card that closes the
 * page as well; whoever leaves before is asked, and the pad stops.
 */
export function useCalibration(calibration: Calibration) {
  const pad = usePad();
  const close = useClose();
  const [ending, setEnding] = useState<Ending>();
  const endings = useRef<Subscription>(undefined);

  useEffect(() => {
    endings.current = endingsOf(pad.told, calibration).subscribe(setEnding);
    return () => endings.current?.unsubscribe();
  }, [pad, calibration]);

  useEffect(() => {
    if (!ending) return;
    const card = showPopup<boolean>(<EndingCard ending={ending} />, { dismissible: false });
    void card.closed.then((isDone) => isDone && setTimeout(close, PAGE_FOLLOWS_AFTER));
    return () => card.close();
  }, [ending, close]);

  const write = (isStart: boolean) =>
    void pad.write(calibrationFrame(calibration, isStart)).catch(say);
  const leave = useRef(async () => {
    if (!(await askToEnd(() => S.can_cancel_calibration))) return;
    endings.current?.unsubscribe();
    write(false);
    close();
  }).current;
  useBackHandler(leave);
  return { start: () => write(true), stop: () => write(false), leave };
}

const cards = {
  success: {
    mark: <CircleCheck size={56} strokeWidth={1.5} color="var(--accent)" />,
    text: () => S.calibration_success,
    button: () => S.complete,
  },
  failure: {
    mark: <CircleX size={56} strokeWidth={1.5} color="#ff0b0b" />,
    text: () => S.calibration_fail,
    button: () => S.exit,
  },
};

function EndingCard({ ending }: { ending: Ending }) {
  const close = useClose<boolean>();
  const { mark, text, button } = cards[ending];
  // After a failure the back key leaves the page open.
  useBackHandler(useRef(() => close(ending === 'success')).current);
  return (
    <DialogCard title={text()}>
      {mark}
      <ThemeButton onTap={() => close(true)}>{button()}</ThemeButton>
    </DialogCard>
  );
}
