import { useModel } from '../../kit/change_notifier';
import { S } from '../../text/s';
import { type ClickType, gestureActions } from '../gestures/gesture_actions';
import type { Gesture, GestureCard } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** The same gesture on both earbuds, which count their gestures from `first` on. */
const both = (gesture: (ear: string, first: number) => Gesture) => [
  gesture('左耳', 0),
  gesture('右耳', 16),
];

/** With the dongle, the earbuds keep their actions. */
function cardsOf(is24G: boolean): GestureCard[] {
  const choices = (kind: ClickType) => (is24G ? undefined : kind);
  const answer = both((ear) => ({ title: `单击${ear}`, action: '接听/挂断' }));
  const reject = both((ear) => ({ title: `按住${ear}3秒`, action: '拒接来电' }));
  return [
    {
      title: S.media_control,
      picture: is24G ? 'ek44_24g' : 'ek44_bluetooth_icon',
      groups: [
        both((ear, first) => ({
          title: `单击${ear}`,
          slot: first + 1,
          kind: choices('SINGLE_CLICK'),
          usual: 1,
        })),
        both((ear, first) => ({
          title: `双击${ear}`,
          slot: first + 2,
          kind: choices('MULTIPLE_CLICK'),
        })),
        both((ear, first) => ({
          title: `三击${ear}`,
          slot: first + 3,
          kind: choices('TRIPLE_CLICK'),
        })),
        both((ear, first) => ({ title: `按住${ear}3秒`, slot: first + 5 })),
      ],
    },
    { title: '来电控制', groups: is24G ? [answer] : [answer, reject] },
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
