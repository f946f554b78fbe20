const STICKS = 0;
const MOTION_TIME = 2000;

/** What a pad says at the end of a calibration: first for its sticks, then for its motion sensor. */
const results = { succeeds: [5, 4], fails: [6, 3], 'never ends': [] } as const;
export type Outcome = keyof typeof results;
export const outcomes = Object.keys(results) as Outcome[];

/** That of the sticks ends when the app says so, that of the motion sensor by itself. */
export class Calibrations {
  outcome: Outcome = 'succeeds';
  course = 'none';
  private end?: ReturnType<typeof setTimeout>;

  constructor(private readonly tell: (target: number, status: number) => void) {}

  receive(target: number, isStart: boolean) {
    const isRunning = this.course === 'running';
    this.stop();
    if (isStart) {
      this.course = 'running';
      if (target !== STICKS) this.end = setTimeout(() => this.finish(target), MOTION_TIME);
    } else if (isRunning && target === STICKS) this.finish(target);
  }

  stop() {
    clearTimeout(this.end);
    this.course = 'none';
  }

  private finish(target: number) {
    const status = results[this.outcome][target];
    if (status === undefined) return;
    this.course = this.outcome;
    this.tell(target, status);
  }
}
