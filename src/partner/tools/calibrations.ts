import { delay, distinctUntilChanged, filter, mergeMap, type Observable, of, scan } from 'rxjs';
import { FRAME, frameOf } from '../../app/bluetooth/packets';
import { Command } from '../pad/pad_frames';

const REPLY_LENGTH = 7;

export type Ending = 'success' | 'failure';

export interface Calibration {
  /** Which part of the pad. */
  target: number;
  /** What the states mean that the pad tells, and for how many milliseconds it may still change its mind. */
  endings: Record<number, [ending: Ending, doubt?: number]>;
}

/** Its triggers belong to it. */
export const stickCalibration: Calibration = {
  target: 0,
  endings: { 4: ['failure', 200], 5: ['success'], 6: ['failure'] },
};
export const motionCalibration: Calibration = {
  target: 1,
  endings: { 3: ['failure'], 4: ['success'] },
};

export const calibrationFrame = ({ target }: Calibration, isStart: boolean) =>
  frameOf(Command.calibration, [target, Number(isStart)]);

/** How a calibration ends: once or, when a success still follows a failure, twice. */
export function endingsOf(told: Observable<Uint8Array>, calibration: Calibration) {
  return told.pipe(
    filter(
      ({ 0: first, 2: command, length }) =>
        first === FRAME && command === Command.calibration && length === REPLY_LENGTH,
    ),
    mergeMap(({ 4: state = 0 }) => {
      const [ending, doubt = 0] = calibration.endings[state] ?? [];
      return ending ? of(ending).pipe(delay(doubt)) : [];
    }),
    scan((known, ending) => (known === 'success' ? known : ending)),
    distinctUntilChanged(),
  );
}
