import { useModel } from '../../kit/change_notifier';
import { gestureActions } from '../gestures/gesture_actions';
import { callerControl, mediaControl } from '../gestures/gesture_cards';
import { TouchEventPage } from '../gestures/touch_event_page';
import { twsEarphoneModel } from './tws_earphone_model';

const cards = [mediaControl, callerControl];
const defaults = [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7];

/** What each touch on the EK38 earbuds does. */
export default function TwsEarphoneEventPage() {
  const model = useModel(twsEarphoneModel());
  return (
    <TouchEventPage
      model={model}
      actions={gestureActions.ek38}
      cards={cards}
      defaults={defaults}
      none={255}
    />
  );
}
