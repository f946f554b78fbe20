import { useModel } from '../../kit/change_notifier';
import { gestureActions } from '../gestures/gesture_actions';
import { callerControl, mediaControl } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';

/** What each touch on the VU40 earbuds does. */
export default function TwsNrEarphoneEventPage() {
  return (
    <TouchEventPage
      model={useModel(twsNrEarphoneModel())}
      actions={gestureActions.vu40}
      cards={[mediaControl(), callerControl()]}
    />
  );
}
