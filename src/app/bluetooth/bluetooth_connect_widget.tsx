import { useEffect } from 'preact/hooks';
import { useModel } from '../kit/change_notifier';
import { useClose } from '../kit/navigation/navigation';
import type { BluetoothModel } from './bluetooth_model';
import { ConnectSteps } from './connect_steps';

/** Follows a low-energy accessory from the search to the connection. */
export function BluetoothConnectWidget({ model }: { model: BluetoothModel }) {
  const { cardConfig, connectionState, justConnected, scanDevice, scanning } = useModel(model);
  const close = useClose();
  const isLeaving = model.connected && model.modeSwitching;
  useEffect(() => {
    if (isLeaving) close();
  }, [isLeaving, close]);
  return (
    <ConnectSteps
      title={cardConfig.title}
      picture={cardConfig.image}
      {...{ scanning, connectionState, justConnected }}
      onConnect={scanDevice && (() => void model.connect(scanDevice))}
      onSearch={() => model.search()}
    />
  );
}
