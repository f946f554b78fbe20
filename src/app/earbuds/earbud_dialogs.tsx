import { BasicDialogWidget } from '../kit/dialogs/basic_dialog_widget';
import { showSheet, useClose } from '../kit/navigation/navigation';
import styles from './earbud_dialogs.module.css';

/** Says that the earbuds need more charge before they can be updated. */
export const showLowBatteryDialog = () => refuse('至少需要充电20%以上才能安装此更新');

/** Says that both earbuds must be connected before they can be updated. */
export const showReconnectDialog = () => refuse('需要保证两只耳机同时连接才能升级，请重新连接');

const refuse = (reason: string) => void showSheet(<UpdateRefusal reason={reason} />);

function UpdateRefusal({ reason }: { reason: string }) {
  const close = useClose();
  return (
    <BasicDialogWidget
      height={300}
      title="安装失败"
      content={reason}
      buttons={
        <button type="button" className={styles.button} onClick={() => close()}>
          好的
        </button>
      }
    />
  );
}
