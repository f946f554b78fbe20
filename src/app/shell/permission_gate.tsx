import { system } from '../../plugins/phone/system';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import styles from './permission_gate.module.css';

/** Stands before the app while permissions are missing, on the launch picture. It speaks Chinese to everybody. */
export function PermissionGate({ onRetry }: { onRetry: () => void }) {
  return (
    <main lang="zh-CN" className={styles.gate}>
      <BasicDialogWidget
        marginLR={0}
        content="权限获取不全，将影响APP核心功能正常使用"
        buttons={
          <DialogButtons
            cancel={{ label: '退出', onTap: () => void system.exit(0) }}
            confirm={{ label: '重新获取权限', onTap: onRetry }}
          />
        }
      />
    </main>
  );
}
