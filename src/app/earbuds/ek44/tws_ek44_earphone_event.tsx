import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { type ClickType, gestureActions } from '../gestures/gesture_actions';
import type { Gesture, GestureCard, GestureEnd, Touch } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** The same gesture on both earbuds, which count their gestures from 0 and from 16 on. */
const both = (touch: Touch, gesture: (first: number) => GestureEnd): Gesture[] => [
  { title: S[`${touch}_left`], ...gesture(0) },
  { title: S[`${touch}_right`], ...gesture(16) },
];

/** With the dongle, the earbuds keep their actions. */
function cardsOf(is24G: boolean): GestureCard[] {
  const choices = (kind: ClickType) => (is24G ? undefined : kind);
  const answer = both('event_click', () => ({ action: S.event_answer_hangup }));
  const reject = both('event_long_click', () => ({ action: S.event_rejected_calls }));
  return [
    {
      title: S.media_control,
      picture: is24G ? 'ek44_24g' : 'ek44_bluetooth_icon',
      groups: [
        both('event_click', (first) => ({
          slot: first + 1,
          kind: choices('SINGLE_CLICK'),
          usual: 1,
        })),
        both('event_double_click', (first) => ({
          slot: first + 2,
          kind: choices('MULTIPLE_CLICK'),
        })),
        both('event_three_click', (first) => ({ slot: first + 3, kind: choices('TRIPLE_CLICK') })),
        both('event_long_click', (first) => ({ slot: first + 5 })),
      ],
    },
    { title: S.caller_control, groups: is24G ? [answer] : [answer, reject] },
  ];
}

/** What each touch on the EK44 earbuds does. */
export default function TwsEK44EarphoneEvent() {
  const model = useModel(twsEK44EarphoneModel());
  const { touchMode, is24G } = model.deviceBean;
  return (
    <TouchEventPage
      model={model}
      actions={gestureActions.ek44}
      cards={cardsOf(is24G)}
      touchSwitch={{
        isOn: touchMode === -1 ? undefined : touchMode === 0,
        onChanged: (isOn) => model.changeTouchMode(isOn ? 0 : 1),
      }}
    />
  );
}
