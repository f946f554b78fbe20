import { interval, map, type Subscription, startWith, takeWhile } from 'rxjs';
import { lowFirstAt } from '../bluetooth/two_bytes';
import { SpUtil } from '../kit/sp_util';
import { coolerFrame, Group } from './cooler_frames';
import type { CoolerModel } from './cooler_model';
import { notifyReading } from './notify_reading';
import type { Reading, RequestManage } from './request_manage';

const MINUTE = 60_000;
const SECOND = 1000;
/** What takes longer is not counted down. */
const LONGEST_COUNTDOWN = 180 * MINUTE;

/** The time after which the cooler switches itself off. */
export class CoolerTimeOff {
  readonly reading: Reading = {
    command: coolerFrame(Group.timeOff, 8, 0),
    take: (reply) => this.responseTimeOff(reply),
  };
  private timeOffTimer?: Subscription;
  /** When the cooler switches itself off, by the phone's clock. */
  private deadline = 0;

  constructor(
    private readonly model: CoolerModel,
    private readonly requests: RequestManage,
  ) {}

  /** 0 minutes: the cooler stays on. */
  sendTimeOff(minutes: number) {
    const units = Math.trunc(minutes / this.unit);
    void this.requests.ask(coolerFrame(Group.timeOff, 0, units));
    void this.requests.read(this.reading);
  }

  stopTimeTask() {
    this.timeOffTimer?.unsubscribe();
    this.show(0);
  }

  private get unit() {
    return this.model.coolerType.timeUnit;
  }

  private responseTimeOff(reply: Uint8Array) {
    const units = reply[5] ?? 0;
    const secondsRun = reply.length > 7 ? lowFirstAt(reply, 6) : 0;
    const remaining = units * this.unit * MINUTE - secondsRun * SECOND;
    const told = Date.now() + remaining;
    // It tells whole seconds. Told once more, they would let the countdown jump back.
    if (Math.abs(told - this.deadline) > SECOND) this.deadline = told;
    const { deadline } = this;
    this.stopTimeTask();
    const [choice = '0'] = SpUtil.getStringList('cooler_time_off', []);
    void SpUtil.putStringList('cooler_time_off', [choice, `${units}`, `${deadline}`]);
    if (remaining <= LONGEST_COUNTDOWN) this.startTimeTask(deadline);
  }

  private startTimeTask(deadline: number) {
    let last = Number.POSITIVE_INFINITY;
    this.timeOffTimer = interval(SECOND)
      .pipe(
        startWith(0),
        map(() => Math.max(0, deadline - Date.now())),
        takeWhile((rest) => rest > 0 && this.model.isConnected, true),
      )
      .subscribe((rest) => {
        // The time is up, unless someone has set the phone's clock.
        if (rest > last || (rest === 0 && last < Number.POSITIVE_INFINITY))
          this.requests.want(this.reading);
        if (rest > last) return;
        last = rest;
        this.show(rest);
      });
  }

  private show(rest: number) {
    this.model.timeOffMinutes = Math.trunc(rest / MINUTE);
    this.model.timeOffSeconds = Math.trunc((rest % MINUTE) / SECOND);
    notifyReading(this.model);
  }
}
