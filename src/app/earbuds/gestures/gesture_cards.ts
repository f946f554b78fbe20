import type { MessageKey } from '../../text/s';
import type { ClickType } from './gesture_actions';

/** Gestures that are shown together. Each has its place in the list of action codes. */
export interface GestureCard {
  title: MessageKey;
  gestures: { title: MessageKey; slot: number; kind: ClickType }[];
}

export const mediaControl: GestureCard = {
  title: 'media_control',
  gestures: [
    { title: 'event_click_left', slot: 0, kind: 'SINGLE_CLICK' },
    { title: 'event_click_right', slot: 1, kind: 'SINGLE_CLICK' },
    { title: 'event_double_click_left', slot: 2, kind: 'MULTIPLE_CLICK' },
    { title: 'event_double_click_right', slot: 3, kind: 'MULTIPLE_CLICK' },
    { title: 'event_three_click_left', slot: 4, kind: 'TRIPLE_CLICK' },
    { title: 'event_three_click_right', slot: 5, kind: 'TRIPLE_CLICK' },
    { title: 'event_long_click_left', slot: 6, kind: 'LONG_CLICK' },
    { title: 'event_long_click_right', slot: 7, kind: 'LONG_CLICK' },
  ],
};

export const callerControl: GestureCard = {
  title: 'caller_control',
  gestures: [
    { title: 'event_double_click_left', slot: 8, kind: 'CALL_CLICK' },
    { title: 'event_double_click_right', slot: 9, kind: 'CALL_CLICK' },
    { title: 'event_long_click_left', slot: 10, kind: 'CALL_LONG_CLICK' },
    { title: 'event_long_click_right', slot: 11, kind: 'CALL_LONG_CLICK' },
  ],
};
