import { useStore } from '../../kit/change_notifier';
import { rooms } from '../rooms';

/** Whether an accessory of any kind is connected. */
export const hasDevicesConnected = () => rooms.some(({ isConnected }) => isConnected());

/** Calls a listener whenever an accessory of any kind has changed. */
export function onAnyChange(listener: () => void) {
  const removals = rooms.map(({ model }) => model().addListener(listener));
  return () => {
    for (const remove of removals) remove();
  };
}

/** `hasDevicesConnected`; the calling view is drawn again when it changes. */
export const useDevicesConnected = () => useStore(onAnyChange, hasDevicesConnected);
