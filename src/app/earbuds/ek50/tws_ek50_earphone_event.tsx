import { useModel } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { S } from '../../text/s';
import { type ClickType, gestureActions } from '../gestures/gesture_actions';
import type { GestureCard } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEK50EarphoneModel } from './tws_ek50_earphone_model';

/** A press and a long press on each of both volume keys. */
const VOLUME_KEYS = [0, 4, 1, 5];

/** What each key of the EK50 earbuds does. */
export default function TwsEK50EarphoneEvent() {
  const model = useModel(twsEK50EarphoneModel());
  const { clickEvents: codes } = model.deviceBean;
  Log.i('TwsEK50EarphoneEvent', `刷新${codes?.[10]}`);

  /** An action that a volume key has as well stays where it is. */
  const key = (title: string, slot: number, kind: ClickType) => {
    const isFixed = codes && VOLUME_KEYS.some((volumeKey) => codes[volumeKey] === codes[slot]);
    return { title, slot, kind: isFixed ? undefined : kind };
  };
  const cards: GestureCard[] = [
    {
      title: S.media_control,
      groups: [
        [
          { title: S.click_the_volume_add_button, slot: 0 },
          { title: S.click_the_volume_reduce_button, slot: 4 },
        ],
        [
          { title: S.press_the_volume_add_button_2s, slot: 1 },
          { title: S.press_the_volume_reduce_button_2s, slot: 5 },
        ],
        [key(S.click_on_the_multifunction_button, 8, 'MULTIPLE_CLICK')],
        [key(S.double_click_on_the_multifunction_button, 10, 'MULTIPLE_CLICK')],
        [key(S.triple_click_on_the_multifunction_button, 11, 'TRIPLE_CLICK')],
      ],
    },
    {
      title: S.caller_control,
      groups: [
        [{ title: S.click_on_the_multifunction_button, action: S.event_answer_hangup }],
        [{ title: S.press_on_the_multifunction_button_3s, action: S.event_rejected_calls }],
      ],
    },
    {
      title: 'ANC',
      groups: [[{ title: S.click_on_the_anc_button, action: S.switch_noise_reduction_mode }]],
    },
  ];
  return <TouchEventPage model={model} actions={gestureActions.ek50} cards={cards} />;
}
