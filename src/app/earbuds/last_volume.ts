import { auditTime, Subject } from 'rxjs';

interface Volume {
  value: number;
  onAnswer(accepted: boolean): void;
}

/** Takes volumes that may follow each other quickly, and sends the last one when `delay` is over. */
export function lastVolume(delay: number, send: (volume: number) => Promise<boolean>) {
  const volumes = new Subject<Volume>();
  volumes
    .pipe(auditTime(delay))
    .subscribe(({ value, onAnswer }) => void send(value).then(onAnswer));
  return (value: number, onAnswer: Volume['onAnswer']) => volumes.next({ value, onAnswer });
}
