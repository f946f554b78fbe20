import { useEffect } from 'preact/hooks';
import { useModel } from '../../kit/change_notifier';
import { useResumed } from '../../kit/use_resumed';
import { activationModel } from './activation_model';

/** What the phone has of what the gamepad needs, asked anew whenever the user comes back to the app. */
export function useActivation() {
  const model = useModel(activationModel());
  useEffect(() => void model.read(), [model]);
  useResumed(model.read);
  return model;
}
