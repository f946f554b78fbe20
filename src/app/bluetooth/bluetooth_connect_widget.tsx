import { useState } from 'preact/hooks';
import { useModel } from '../kit/change_notifier';
import { useClose } from '../kit/navigation/navigation';
import { S } from '../text/s';
import type { BluetoothModel } from './bluetooth_model';
import { ConnectSheet, Progress, Searching } from './connect_sheet';

/** Follows an accessory from the search to the connection. */
export function BluetoothConnectWidget({ model }: { model: BluetoothModel }) {
  const { cardConfig, connectionState, justConnected, scanDevice, scanning } = useModel(model);
  const close = useClose<string>();
  const leave = () => close(String(connectionState === 'connected'));
  const [hasTried, setHasTried] = useState(false);
  if (!hasTried && connectionState !== 'disconnected') setHasTried(true);

  const status = () => {
    if (justConnected) return <p>{S.headsetConnectPrompt}</p>;
    if (connectionState === 'connecting') return <Progress text={S.connecting} />;
    if (connectionState === 'connected')
      return (
        <button type="button" onClick={leave}>
          {S.finish}
        </button>
      );
    const hasFailed = !scanning && (hasTried || !scanDevice);
    return (
      <>
        {scanning && <Searching />}
        {hasFailed && <p>{S.timeoutConnectError}</p>}
        {scanDevice && (
          <button type="button" onClick={() => void model.connect(scanDevice)}>
            {S.connectNow}
          </button>
        )}
      </>
    );
  };

  return (
    <ConnectSheet
      title={cardConfig.title}
      picture={cardConfig.image}
      status={status()}
      onClose={leave}
    />
  );
}
