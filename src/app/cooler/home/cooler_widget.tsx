import { CacheDeviceManager } from '../../bluetooth/cache_device_manager';
import { AccessoryHome, AccessoryRow, ConnectionButton } from '../../kit/accessory/accessory_home';
import { AccessoryPage } from '../../kit/accessory/accessory_page';
import { CheckImageButton } from '../../kit/buttons/check_image_button';
import { useModel } from '../../kit/change_notifier';
import { PermissionsDialog } from '../../kit/dialogs/permissions_dialog';
import { SingleMessageDialog } from '../../kit/dialogs/single_message_dialog';
import { SvgImage } from '../../kit/image_util';
import { Log } from '../../kit/log';
import { push } from '../../kit/navigation/navigation';
import { SpUtil } from '../../kit/sp_util';
import { StorageManager } from '../../kit/storage_manager';
import { S } from '../../text/s';
import { checkCoolerUpdate } from '../check_cooler_update';
import { linkOf } from '../cooler_link';
import type { CoolerModel } from '../cooler_model';
import { coolerModel } from '../cooler_model';
import { typeNamed } from '../cooler_types';
import { CountDownWidget } from '../time_off/count_down_widget';
import { FanSection } from './fan_section';
import { useLowTempAlert } from './low_temp_alert';

/** The home page of the phone cooler. */
export default function CoolerWidget() {
  const model = useModel(coolerModel());
  useLowTempAlert(model);
  const { isConnected, deviceName, coolerDeviceBean: bean } = model;
  const title = model.getTitle().replaceAll('\n', '');
  // A cooler without a name has the rows of an unknown one, whatever kind was looked for.
  const { lightPage, hasTimeOff, hasLowTempProtection } = typeNamed(deviceName);

  return (
    <AccessoryPage
      title={title}
      connected={isConnected}
      notice={!isConnected && S.coolerDisconnectToast}
    >
      <AccessoryHome
        picture={model.coolerType.picture}
        onDoubleTap={() => void linkOf(model).log.startGetLog()}
        modes={<FanSection model={model} />}
        name={title}
      >
        <AccessoryRow title={S.coolerTemperature}>
          {isConnected && <span>{bean.temperature ?? '-'}℃</span>}
        </AccessoryRow>
        {isConnected && lightPage && (
          <AccessoryRow title={S.coolerLightSetting} isLink onTap={() => void push(lightPage)} />
        )}
        {isConnected && hasTimeOff && (
          <AccessoryRow
            title={S.cooler_time_off_title}
            isLink
            onTap={() => void push('coolerTimeOffPage')}
          >
            <CountDownWidget model={model} />
          </AccessoryRow>
        )}
        {hasLowTempProtection && (
          <AccessoryRow title={S.cooler_lt}>
            {bean.lowTempProtection === undefined ? (
              isConnected && <span>--</span>
            ) : (
              <CheckImageButton
                label={S.cooler_lt}
                isCheck={bean.lowTempProtection}
                onImage={<SvgImage name="switch_on" />}
                offImage={<SvgImage name="switch_off" />}
                onChanged={(on) => protect(model, on)}
              />
            )}
          </AccessoryRow>
        )}
        <AccessoryRow
          title={S.coolerFirmwareVersion}
          hasNews={isConnected && model.hasNewFirmware}
          disable={!isConnected || !bean.firmwareVersion}
          onTap={() => void updateFirmware(model)}
          onDoubleTap={() => Log.d('CoolerWidget', `coolerModel.imei: ${StorageManager.deviceId}`)}
        >
          {isConnected && <span>{bean.firmwareVersion}</span>}
        </AccessoryRow>
        <ConnectionButton
          isConnected={isConnected}
          onTap={() => void (isConnected ? disconnect(model) : model.startScanCooler())}
        />
      </AccessoryHome>
    </AccessoryPage>
  );
}

function protect(model: CoolerModel, on: boolean) {
  model.setLowTECControl(on);
  if (!on) SingleMessageDialog.showDialog('activateWarningTitle', 'tec_low_close_warning');
}

async function updateFirmware(model: CoolerModel) {
  const { AppUpdateUtil } = await import('../../update/app_update_util');
  const { firmwareVersion } = model.coolerDeviceBean;
  await AppUpdateUtil.updateByHand(model, () => checkCoolerUpdate(model, firmwareVersion, false));
}

/** Only the phone's settings can let the cooler go; then it doesn't come back by itself. */
async function disconnect({ device }: CoolerModel) {
  void SpUtil.remove('cooler_name_key');
  void SpUtil.remove('cooler_address_key');
  const isLeaving = await PermissionsDialog.setting('DEVICE_UNBIND', { height: 180 });
  if (isLeaving && device)
    CacheDeviceManager.removeDevice(device.lastAdvertisedName, device.remoteId);
}
