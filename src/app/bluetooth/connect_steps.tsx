import type { ConnectionState } from '../../plugins/bluetooth_le/bluetooth_le';
import { useClose } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { ConnectSheet, Progress, useHasTried } from './connect_sheet';

interface ConnectStepsProps {
  title: string;
  picture: string;
  scanning: boolean;
  connectionState: ConnectionState;
  /** The first second of a connection. */
  justConnected: boolean;
  /** Missing while there is nothing to connect. */
  onConnect?: () => void;
  /** Searches again, where a search can end without a result. */
  onSearch?: () => void;
  /** What the sheet calls the search, and its own end. */
  searching?: string;
  finish?: string;
}

/**
 * Follows an accessory from the search to the connection. Closes itself with "true" or "false":
 * whether the accessory is connected.
 */
export function ConnectSteps(props: ConnectStepsProps) {
  const { title, picture, scanning, connectionState, justConnected, onConnect, onSearch } = props;
  const { searching = S.scanning, finish = S.finish } = props;
  const close = useClose<string>();
  const leave = () => close(String(connectionState === 'connected'));
  const hasTried = useHasTried(connectionState !== 'disconnected', scanning);

  const status = () => {
    if (justConnected) return <p>{S.headsetConnectPrompt}</p>;
    if (connectionState === 'connecting') return <Progress text={S.connecting} />;
    if (connectionState === 'connected')
      return (
        <button type="button" onClick={leave}>
          {finish}
        </button>
      );
    const hasFailed = !scanning && (hasTried || !onConnect);
    return (
      <>
        {scanning && <Progress text={searching} />}
        {hasFailed && <p>{S.timeoutConnectError}</p>}
        {onConnect && (
          <button type="button" onClick={onConnect}>
            {S.connectNow}
          </button>
        )}
        {hasFailed && !onConnect && onSearch && (
          <button type="button" onClick={onSearch}>
            {S.retry}
          </button>
        )}
      </>
    );
  };
  return <ConnectSheet title={title} picture={picture} status={status()} onClose={leave} />;
}
