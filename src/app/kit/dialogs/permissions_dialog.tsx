import { system } from '../../../plugins/phone/system';
import { showSheet } from '../navigation/navigation';
import { ask } from './ask';
import { GamepadUnbindWidget } from './gamepad_unbind_widget';

const questions = {
  BLUETOOTH: 'dialogBluetoothState',
  DEVICE_UNBIND: 'bluetoothUnbindTitle',
} as const;

/** What the user is asked to change in the phone's settings. */
type SettingType = keyof typeof questions | 'DEVICE_FIRMWARE_UNBIND';

export const PermissionsDialog = {
  /** Asks for a change that only the phone's settings can make. Answers true when it leads there. */
  async setting(type: SettingType, { height = 238 } = {}) {
    const isLeaving = await (type === 'DEVICE_FIRMWARE_UNBIND'
      ? showSheet<boolean>(<GamepadUnbindWidget />).closed
      : ask({ content: questions[type], no: 'buttonCancel', yes: 'mouseSetting', height }));
    if (isLeaving) void system.openSettings('bluetooth');
    return isLeaving;
  },
};
