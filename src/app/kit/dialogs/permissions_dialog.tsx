import { type SettingsPage, system } from '../../../plugins/phone/system';
import { S } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import { BasicDialogWidget, DialogButtons } from './basic_dialog_widget';
import { GamepadUnbindWidget } from './gamepad_unbind_widget';

/** What the user is asked to change in the phone's settings. */
export type SettingType = 'LOCATION' | 'BLUETOOTH' | 'DEVICE_UNBIND' | 'DEVICE_FIRMWARE_UNBIND';

export const PermissionsDialog = {
  /** Asks for a change that only the phone's settings can make. Answers true when it leads there. */
  setting: (type: SettingType, { height = 238 } = {}) =>
    showSheet<true>(<SettingPrompt type={type} height={height} />).closed,
};

function SettingPrompt({ type, height }: { type: SettingType; height: number }) {
  const close = useClose<true>();
  const cancel = () => close();
  const open = () => {
    const page: SettingsPage = type === 'LOCATION' ? 'location' : 'bluetooth';
    close(true);
    void system.openSettings(page);
  };
  if (type === 'DEVICE_FIRMWARE_UNBIND')
    return <GamepadUnbindWidget onCancel={cancel} onSetting={open} />;

  const texts = {
    LOCATION: S.dialogGpsState,
    BLUETOOTH: S.dialogBluetoothState,
    DEVICE_UNBIND: S.bluetoothUnbindTitle,
  };
  return (
    <BasicDialogWidget
      height={height}
      content={texts[type]}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: cancel }}
          confirm={{ label: S.mouseSetting, onTap: open }}
        />
      }
    />
  );
}
