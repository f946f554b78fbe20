import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { permissions } from '../../../plugins/phone/permissions';

/** Asks for what the gamepad's overlay needs, and gives the overlay its file once it may have it. */
export async function checkActivatorPermission() {
  await permissions.request('locationWhenInUse');
  const storage = await permissions.request('storage');
  if (storage === 'granted') await FloatingWindowGamePad.pushFile({ isFirst: true });
}
