import { rooms } from './rooms';

/** Makes the models that live as long as the app. None exists before the app has its permissions. */
export function initProviders() {
  for (const { model } of rooms) model();
}
