import { BehaviorSubject } from 'rxjs';
import { KeptRecord, type TextStore } from '../phone/storage';

/** Whether an accessory is switched on and near; it stays so when the phone starts anew. */
export function keptReach(texts: TextStore, address: string) {
  const kept = new KeptRecord(texts, `accessories/${address}`, { inReach: true });
  const inReach = new BehaviorSubject(kept.value.inReach);
  inReach.subscribe((now) => kept.change({ inReach: now }));
  return inReach;
}
