/*
 * Goes through the window permissions in order and, at the first one not granted, opens a dialog
 * from which the user can request it. checkPermission answers without waiting for that dialog, so
 * after a false the caller has to check again later. The dialog receives the whole permission
 * record as its props.
 */
import { FloatingWindow } from '../../../plugins/floating_window/floating_window';
import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { Log } from '../../kit/log';
import { showSheet, useClose } from '../../kit/navigation/navigation';
import { type MessageKey, S } from '../../text/s';

interface WindowPermission {
  /** In the log. */
  type: number;
  /**
   * A key, not a text: the dialog looks it up in S when it renders.
   */
  title: MessageKey;
  content: MessageKey;
  isGranted(): Promise<boolean>;
  /**
   * Called as a bare function once the dialog has destructured its props, so it must not rely on
   * this.
   */
  request(): Promise<void>;
}

/** What the phone must allow before games can be played with keys over them, in this order. */
const windowPermissions: WindowPermission[] = [
  {
    type: 2,
    title: 'requestFloatingPermission',
    content: 'requestFloatingPermissionSummary',
    isGranted: FloatingWindow.checkFloatWindowPermission,
    request: FloatingWindow.requestFloatWindowPermission,
  },
  {
    type: 1,
    title: 'requestBgStartPermissionTitle',
    content: 'requestBgStartPermissionContent',
    isGranted: FloatingWindow.checkBackgroundStartPermission,
    request: FloatingWindow.requestBackgroundStartPermission,
  },
];

export const GameCheckUtils = {
  /** Leads the user to the first permission that is missing. Answers whether none is. */
  async checkPermission() {
    Log.i('GameCheckUtils', 'checkPermission');
    // One dialog at a time: if both are missing, type 2 is asked for and type 1 waits for a later
    // check. If type 2 is granted and type 1 is not, the loop skips the first and asks for the
    // second.
    for (const permission of windowPermissions) {
      // Anything but true counts as missing. A rejected check is not caught here and reaches the
      // caller.
      if ((await permission.isGranted()) === true) continue;
      Log.i('GameCheckUtils', `show request permission dialog[${permission.type}]`);
      showSheet(<RequestPermissionDialog {...permission} />);
      return false;
    }
    return true;
  },
};

function RequestPermissionDialog({ title, content, request }: WindowPermission) {
  const close = useClose();
  const openSettings = () => {
    close();
    request().catch((error) => Log.i('GameCheckUtils', error));
  };
  return (
    <BasicDialogWidget
      title={S[title]}
      content={S[content]}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.keyboardSetting, onTap: openSettings }}
        />
      }
    />
  );
}
