import { useEffect, useState } from 'preact/hooks';
import { maySearch } from '../../bluetooth/may_search';
import { Spinner } from '../../kit/buttons/spinner';
import { useModel } from '../../kit/change_notifier';
import { SingleMessageDialog } from '../../kit/dialogs/single_message_dialog';
import { S } from '../../text/s';
import type { ConnectableEarbuds } from '../connect/earbud_connect_sheet';
import styles from './pairing_button.module.css';

const SEARCH_LIMIT = 30_000;

/** Brings earbuds back that are away. Of those that are there it tells how to unpair them. */
export const PairingButton = ({ model }: { model: ConnectableEarbuds }) => (
  <div className={styles.foot}>
    {model.state === 'CONNECTED' ? (
      <button type="button" onClick={explainUnpairing}>
        {S.cancel_pairing}
      </button>
    ) : (
      <ConnectButton model={model} />
    )}
  </div>
);

const explainUnpairing = () =>
  void SingleMessageDialog.showDialog('disconnect', 'unbondDeviceRemind', 'dialogOk');

/** Searches the earbuds for a while, and connects them whenever it has found them. */
function ConnectButton({ model }: { model: ConnectableEarbuds }) {
  const { state, scanDevice, isMissed } = useModel(model);
  const [isSearching, search] = useState(false);
  const isFound = isSearching && state === 'SCANEND' && !!scanDevice && !isMissed;

  useEffect(() => {
    if (!isSearching) return;
    model.scan();
    const limit = setTimeout(() => search(false), SEARCH_LIMIT);
    return () => {
      clearTimeout(limit);
      if (model.state !== 'CONNECTED') model.stopScan();
    };
  }, [isSearching, model]);
  // Bluetooth may be switched off meanwhile, which ends the search.
  useEffect(() => {
    if (isSearching && model.state === 'DISCONNECTED') search(false);
  }, [isSearching, model, state]);
  useEffect(() => {
    if (isFound) model.connect();
  }, [isFound, model]);

  return (
    <button
      type="button"
      className={styles.connect}
      disabled={isSearching}
      aria-busy={isSearching}
      onClick={async () => search(await maySearch())}
    >
      {isSearching && <Spinner size={18} />}
      {S.connect}
    </button>
  );
}
