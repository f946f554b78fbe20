import { BasicDialogWidget } from '../kit/dialogs/basic_dialog_widget';
import { showSheet, useClose } from '../kit/navigation/navigation';
import { type MessageKey, S } from '../text/s';
import styles from './earbud_dialogs.module.css';

/** Says that the earbuds need more charge before they can be updated. */
export const showLowBatteryDialog = () => refuse('earbudsBelow20');

/** Says that both earbuds must be connected before they can be updated. */
export const showReconnectDialog = () => refuse('bothEarbudsNeeded');

const refuse = (reason: MessageKey) => void showSheet(<UpdateRefusal reason={reason} />);

function UpdateRefusal({ reason }: { reason: MessageKey }) {
  const close = useClose();
  return (
    <BasicDialogWidget
      height={300}
      title={S.otaInstallFail}
      content={S[reason]}
      buttons={
        <button type="button" className={styles.button} onClick={() => close()}>
          {S.dialogOk}
        </button>
      }
    />
  );
}
