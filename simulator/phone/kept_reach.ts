import { BehaviorSubject } from 'rxjs';
import type { BenchRow } from '../panel/bench_row';
import { KeptRecord, type TextStore } from './storage';

/** Whether an accessory is switched on and near; it stays so when the phone starts anew. */
export function keptReach(texts: TextStore, address: string, initially = true) {
  const kept = new KeptRecord(texts, `accessories/${address}`, { inReach: initially });
  const inReach = new BehaviorSubject(kept.value.inReach);
  inReach.subscribe((now) => kept.change({ inReach: now }));
  return inReach;
}

/** The bench's switch for it. */
export const reachRow = (inReach: BehaviorSubject<boolean>): BenchRow => ({
  label: 'On and near',
  value: inReach.value,
  set: (near: boolean) => inReach.next(near),
});
