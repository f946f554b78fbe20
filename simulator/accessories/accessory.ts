import type { BehaviorSubject } from 'rxjs';
import type { Publications, Update } from '../backends/publications';
import type { BenchRow } from '../panel/bench_row';
import type { ClassicAccessory, ClassicLink } from '../phone/classic_bluetooth';
import type { LeAccessory } from '../phone/simulated_link';
import type { SimulatedPhone } from '../phone/simulated_phone';

/** What the bench and the brand's services know of an accessory. */
export interface Accessory {
  readonly name: string;
  /** What it is, where its name doesn't say so. */
  readonly kind?: string;
  /** Where the bench has put it; while it restarts, it is out of reach all the same. */
  readonly near: BehaviorSubject<boolean>;
  /** Answers nothing. */
  silent: boolean;
  /** What a tester can set, and what the accessory holds. */
  rows(): BenchRow[];
  readonly updates?: Update[];
  /** What else the services hand out for it. */
  readonly publications?: () => Promise<{ default: Publications }>;
}

/** What the phone has to do with an accessory. */
export interface Link {
  readonly isConnected: boolean;
  /** What a tester can set about it. */
  rows?(): BenchRow[];
}

/** The ways on which an accessory can meet the phone. */
export interface Meeting {
  /** Answers the pairing and the connection, for further channels that stand on them. */
  classic(accessory: ClassicAccessory): ClassicLink;
  lowEnergy(accessory: LeAccessory): void;
  /** For the channels that this accessory alone is spoken to on. */
  phone: SimulatedPhone;
}

/** The main file of an accessory's folder exports this. */
export type Meet = (meeting: Meeting) => Accessory[];
