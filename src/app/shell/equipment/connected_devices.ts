import { useSyncExternalStore } from 'react';
import { initProviders, ProviderManager } from '../provider_manager';

/** Whether an accessory of any kind is connected. */
export function hasDevicesConnected() {
  const models = ProviderManager;
  const earbuds = [
    models.twsEarphoneModel,
    models.twsNrEarphoneModel,
    models.twsEK41EarphoneModel,
    models.twsEK44EarphoneModel,
    models.twsEK50EarphoneModel,
  ];
  return (
    earbuds.some(({ state }) => state === 'CONNECTED') ||
    models.gamepadModel.isConnected ||
    models.keyboardModel.isConnected ||
    models.coolerModel.isConnected ||
    models.headsetModel.isConnected ||
    models.gamepadBleModel.connectionState === 'connected'
  );
}

function subscribe(listener: () => void) {
  const removals = initProviders().map((model) => model.addListener(listener));
  return () => {
    for (const remove of removals) remove();
  };
}

/** `hasDevicesConnected`; the calling view is drawn again when it changes. */
export const useDevicesConnected = () => useSyncExternalStore(subscribe, hasDevicesConnected);
