import { AccessoryHome, AccessoryRow, ConnectionButton } from '../kit/accessory/accessory_home';
import { AccessoryPage } from '../kit/accessory/accessory_page';
import { BatteryWidget } from '../kit/buttons/battery_widget';
import { useModel } from '../kit/change_notifier';
import { showToast } from '../kit/dialogs/toast';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import { type KeyboardModel, keyboardModel } from './keyboard_model';

/** What the keyboard is and how it does. */
export default function KeyboardDetailsPage() {
  const model = useModel(keyboardModel());
  const { isConnected, battery, firmwareVer, versionAB } = model;
  return (
    <AccessoryPage
      title={S.keyboardTitle}
      connected={isConnected}
      notice={!isConnected && S.keyboardDisconnected}
    >
      <AccessoryHome
        picture="raiders_keyboard"
        companion="raiders_mouse"
        name={model.deviceName || S.keyboardTitle}
      >
        <AccessoryRow title={S.batteryStr}>
          {isConnected && battery >= 0 ? <BatteryWidget level={battery} /> : <span>--</span>}
        </AccessoryRow>
        <AccessoryRow
          title={S.keyboardLightEffectSetting}
          isLink={isConnected}
          onTap={() => void push('keyboardLightSetting')}
        />
        <AccessoryRow
          title={S.gamepadFirmwareVersion}
          hasNews={isConnected && model.hasNewFirmware}
          onTap={() => void updateFirmware(model)}
        >
          <span>{isConnected && firmwareVer ? firmwareVer + versionAB : '--'}</span>
        </AccessoryRow>
        {!isConnected && (
          <ConnectionButton isConnected={false} onTap={() => void model.startScan()} />
        )}
      </AccessoryHome>
    </AccessoryPage>
  );
}

async function updateFirmware(model: KeyboardModel) {
  if (!model.isConnected) return showToast(`${S.keyboardTitle} ${S.notConnected}`);
  const { AppUpdateUtil } = await import('../update/app_update_util');
  await AppUpdateUtil.updateByHand(model, () => model.checkUpdate());
}
