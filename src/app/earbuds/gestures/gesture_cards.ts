import { S } from '../../text/s';
import type { ClickType } from './gesture_actions';

/** What comes of a gesture. */
export type GestureEnd =
  | {
      /** Its place among the action codes. */
      slot: number;
      /** Tells which actions it can be given; without it the earbuds' own one stays. */
      kind?: ClickType;
      /** Its code where the earbuds tell none. */
      usual?: number;
    }
  | { action: string };

/** What can be done on the earbuds, and what comes of it. */
export type Gesture = { title: string } & GestureEnd;

/** Gestures that are shown together. */
export interface GestureCard {
  title: string;
  /** A picture beside the title. */
  picture?: string;
  /** Lines part them. */
  groups: Gesture[][];
}

export type Touch = 'event_click' | 'event_double_click' | 'event_three_click' | 'event_long_click';

/** A gesture on the left and on the right earbud, whose codes follow each other. */
const pair = (touch: Touch, slot: number, kind: ClickType): Gesture[] => [
  { title: S[`${touch}_left`], slot, kind },
  { title: S[`${touch}_right`], slot: slot + 1, kind },
];

export const mediaControl = (): GestureCard => ({
  title: S.media_control,
  groups: [
    pair('event_click', 0, 'SINGLE_CLICK'),
    pair('event_double_click', 2, 'MULTIPLE_CLICK'),
    pair('event_three_click', 4, 'TRIPLE_CLICK'),
    pair('event_long_click', 6, 'LONG_CLICK'),
  ],
});

export const callerControl = (): GestureCard => ({
  title: S.caller_control,
  groups: [
    pair('event_double_click', 8, 'CALL_CLICK'),
    pair('event_long_click', 10, 'CALL_LONG_CLICK'),
  ],
});
