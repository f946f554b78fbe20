import { useModel } from '../../kit/change_notifier';
import { gestureActions } from '../gestures/gesture_actions';
import { mediaControl } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

/** What each touch on the EK41 earbuds does. */
export default function TwsEK41EarphoneEvent() {
  return (
    <TouchEventPage
      model={useModel(twsEK41EarphoneModel())}
      actions={gestureActions.ek41}
      cards={[mediaControl()]}
    />
  );
}
