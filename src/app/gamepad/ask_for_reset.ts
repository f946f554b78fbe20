import { PermissionsDialog } from '../kit/dialogs/permissions_dialog';

let isOpen = false;

/** Asks the user to reset the gamepad, whose version can't be read. Once at a time. */
export async function askForReset() {
  if (isOpen) return;
  isOpen = true;
  await PermissionsDialog.setting('DEVICE_FIRMWARE_UNBIND', { height: 180 });
  isOpen = false;
}
