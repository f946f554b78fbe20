import { useModel } from '../../kit/change_notifier';
import { gestureActions } from '../gestures/gesture_actions';
import { callerControl, mediaControl } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEarphoneModel } from './tws_earphone_model';

/** What each touch on the EK38 earbuds does. */
export default function TwsEarphoneEventPage() {
  return (
    <TouchEventPage
      model={useModel(twsEarphoneModel())}
      actions={gestureActions.ek38}
      cards={[mediaControl(), callerControl()]}
    />
  );
}
