import { CacheDeviceManager } from '../bluetooth/cache_device_manager';
import { AccessoryHome, AccessoryRow, ConnectionButton } from '../kit/accessory/accessory_home';
import { AccessoryPage } from '../kit/accessory/accessory_page';
import { BatteryWidget } from '../kit/buttons/battery_widget';
import { useModel } from '../kit/change_notifier';
import { DialogButtons } from '../kit/dialogs/basic_dialog_widget';
import { PermissionsDialog } from '../kit/dialogs/permissions_dialog';
import { showToast } from '../kit/dialogs/toast';
import { S } from '../text/s';
import { showCalibration } from './calibration_dialog_weight';
import styles from './gamepad_detail_page.module.css';
import { type GamepadModel, gamepadModel } from './gamepad_model';

/** What the gamepad is and how it does, and what can be done with it beside its games. */
export default function GamePadDetailPage() {
  const model = useModel(gamepadModel());
  const { isConnected, battery, firmwareVersion } = model;
  return (
    <AccessoryPage
      title={S.vkGamepadName}
      connected={isConnected}
      notice={!isConnected && S.gamepadDisconnected}
    >
      <AccessoryHome picture="gamepad_detail_img" name={model.deviceName || S.vkGamepadName}>
        <AccessoryRow title={S.batteryStr}>
          {isConnected && battery >= 0 ? <BatteryWidget level={battery} /> : <span>--</span>}
        </AccessoryRow>
        <AccessoryRow
          title={S.gamepadFirmwareVersion}
          hasNews={isConnected && model.hasNewFirmware && firmwareVersion !== ''}
          disable={isConnected && !firmwareVersion}
          onTap={() => void updateFirmware(model)}
        >
          <span>{isConnected ? firmwareVersion : '--'}</span>
        </AccessoryRow>
        {isConnected ? (
          <div className={styles.buttons}>
            <DialogButtons
              cancel={{
                label: S.gamepadCalibration,
                onTap: showCalibration,
                color: 'var(--accent-ink)',
              }}
              confirm={{
                label: S.disconnect,
                onTap: () => void disconnect(model),
                color: '#000000cc',
              }}
            />
          </div>
        ) : (
          <ConnectionButton isConnected={false} onTap={() => void model.startScan()} />
        )}
      </AccessoryHome>
    </AccessoryPage>
  );
}

async function updateFirmware(model: GamepadModel) {
  if (!model.isConnected) return showToast(`${S.vkGamepadName} ${S.notConnected}`);
  const { AppUpdateUtil } = await import('../update/app_update_util');
  await AppUpdateUtil.updateByHand(model, () => model.link?.checkUpdate({ quiet: false }));
}

/** Only the phone's settings can let the gamepad go; then it doesn't come back by itself. */
async function disconnect({ device }: GamepadModel) {
  const isLeaving = await PermissionsDialog.setting('DEVICE_UNBIND', { height: 180 });
  if (isLeaving && device)
    CacheDeviceManager.removeDevice(device.lastAdvertisedName, device.remoteId);
}
