import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { BasicDialogWidget, DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { showToast } from '../kit/dialogs/toast';
import { showSheet, useClose } from '../kit/navigation/navigation';
import { StorageManager } from '../kit/storage_manager';
import { S } from '../text/s';
import { gamepadModel } from './gamepad_model';

export function connectGamepad() {
  if (StorageManager.manufacturer === 'varnelkite') showSheet(<VarnelKiteDialog />);
  else if (gamepadModel().isConnected) showToast(S.gamepadConnected);
  else void gamepadModel().startScan();
}

/** The brand's own phones come with an app that the gamepad must be connected in. */
function VarnelKiteDialog() {
  const close = useClose();
  const openBuiltInApp = () => {
    close();
    void FloatingWindow.startApp('com.varnelkite.vkperipheral');
  };
  return (
    <BasicDialogWidget
      height={247}
      title={S.inlayGearholdTitle}
      content={S.inlayGearholdContent}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.inlayGearholdFinish, onTap: openBuiltInApp }}
        />
      }
    />
  );
}
