import { useModel } from '../kit/change_notifier';
import type { BluetoothModel } from './bluetooth_model';
import { ConnectSteps } from './connect_steps';

/** Follows a low-energy accessory from the search to the connection. */
export function BluetoothConnectWidget({ model }: { model: BluetoothModel }) {
  const { cardConfig, connectionState, justConnected, scanDevice, scanning } = useModel(model);
  return (
    <ConnectSteps
      title={cardConfig.title}
      picture={cardConfig.image}
      {...{ scanning, connectionState, justConnected }}
      onConnect={scanDevice && (() => void model.connect(scanDevice))}
    />
  );
}
