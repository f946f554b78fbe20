import { system } from '../../plugins/phone/system';
import { useModel } from '../kit/change_notifier';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { appLocale } from '../kit/locale';
import { S } from '../text/s';
import styles from './permission_gate.module.css';

/** Stands before the app while permissions are missing, on the launch picture. */
export function PermissionGate({ onRetry }: { onRetry: () => void }) {
  useModel(appLocale);
  return (
    <main className={styles.gate}>
      <BasicDialogWidget
        marginLR={0}
        content={S.permissionsMissing}
        buttons={
          <DialogButtons
            cancel={{ label: S.activateDialogCancel, onTap: () => void system.exit(0) }}
            confirm={{ label: S.grantPermissions, onTap: onRetry }}
          />
        }
      />
    </main>
  );
}
