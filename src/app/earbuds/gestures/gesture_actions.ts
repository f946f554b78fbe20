import { S } from '../../text/s';

/** The kinds of gesture that earbuds tell apart. */
export type ClickType =
  | 'SINGLE_CLICK'
  | 'MULTIPLE_CLICK'
  | 'TRIPLE_CLICK'
  | 'LONG_CLICK'
  | 'CALL_CLICK'
  | 'CALL_LONG_CLICK';

/** Action codes by the places of their gestures. */
export type ActionCodes = number[] | Record<number, number>;

/** What the gestures of one family can do. */
export interface GestureActions {
  /** The action behind each code. Every code that is missing does nothing. */
  labels(): Partial<Record<number, string>>;
  /** What the menu says where that differs from what a gesture's row says. */
  menuLabels?(): Partial<Record<number, string>>;
  /** The codes that a gesture of each kind can be given, in the order of its menu. */
  choices: Partial<Record<ClickType, number[]>>;
  /** What the gestures do when they come from the factory. */
  defaults: ActionCodes;
  /** The code of a gesture that does nothing, where all of them can be switched off with it. */
  none?: number;
  /** How the menu marks the current action. */
  mark?: 'dark';
}

/** The EK38 earbuds can't be given the assistant (5), but may report it. */
const ek38Labels = () => ({
  0: S.event_play_pause,
  1: S.event_previous,
  2: S.event_next,
  3: S.event_volume_increase,
  4: S.event_volume_reduced,
  5: S.kiteAssistant,
  6: S.event_answer_hangup,
  7: S.event_rejected_calls,
  8: S.event_switch_mode,
});

export const gestureActions = {
  ek38: {
    labels: ek38Labels,
    choices: {
      SINGLE_CLICK: [0, 255],
      MULTIPLE_CLICK: [0, 1, 2, 3, 4, 255],
      TRIPLE_CLICK: [0, 1, 2, 3, 4, 255],
      LONG_CLICK: [8, 255],
      CALL_CLICK: [6, 255],
      CALL_LONG_CLICK: [7, 255],
    },
    defaults: [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7],
    none: 255,
  },
  vu40: {
    labels: () => ({ ...ek38Labels(), 9: S.ek_40_reduce_noise_guide_4 }),
    choices: {
      SINGLE_CLICK: [0, 255],
      MULTIPLE_CLICK: [0, 1, 2, 3, 4, 255],
      TRIPLE_CLICK: [8, 255],
      LONG_CLICK: [9, 255],
      CALL_CLICK: [6, 255],
      CALL_LONG_CLICK: [7, 255],
    },
    defaults: [0, 0, 1, 2, 8, 8, 9, 9, 6, 6, 7, 7],
    none: 255,
  },
  ek41: {
    labels: () => ({
      1: S.callBack,
      2: S.voiceAssistant,
      3: S.event_previous,
      4: S.event_next,
      5: S.event_volume_increase,
      6: S.event_volume_reduced,
      7: S.event_play_pause,
      8: S.headsetPlayGamingMode,
      9: S.noiseSettings,
    }),
    choices: {
      SINGLE_CLICK: [7, 0],
      MULTIPLE_CLICK: [7, 3, 4, 5, 6, 0],
      TRIPLE_CLICK: [8, 0],
      LONG_CLICK: [9, 0],
    },
    defaults: [7, 7, 3, 4, 8, 8, 9, 9],
    none: 0,
  },
  ek44: {
    labels: () => ({
      1: S.event_play_pause,
      2: S.event_previous,
      3: S.event_next,
      4: S.voiceAssistant,
      5: S.event_volume_increase,
      6: S.event_volume_reduced,
      7: S.event_switch_mode,
      8: S.switchAnc,
      9: S.switchMicrophone,
    }),
    menuLabels: () => ({ 8: S.ek_40_reduce_noise_guide_4 }),
    choices: {
      SINGLE_CLICK: [1, 0],
      MULTIPLE_CLICK: [1, 3, 2, 5, 6, 0],
      TRIPLE_CLICK: [7, 0],
      LONG_CLICK: [8, 0],
    },
    defaults: { 1: 1, 2: 2, 3: 7, 4: 0, 5: 8, 17: 1, 18: 3, 19: 7, 20: 0, 21: 8 },
    mark: 'dark',
  },
  ek50: {
    labels: () => ({
      1: S.event_play_pause,
      2: S.siri_assistant,
      3: S.event_previous,
      4: S.event_next,
      5: S.event_volume_reduced,
      6: S.event_volume_increase,
      7: S.event_switch_mode,
    }),
    choices: {
      SINGLE_CLICK: [1, 3, 4, 6, 5],
      MULTIPLE_CLICK: [1, 7, 2],
      TRIPLE_CLICK: [1, 7, 2],
    },
    defaults: [6, 4, 0, 0, 5, 3, 0, 0, 1, 0, 7, 2],
    mark: 'dark',
  },
} satisfies Record<string, GestureActions>;

export const labelOf = ({ labels }: GestureActions, code?: number) =>
  labels()[code ?? -1] ?? S.event_none;
