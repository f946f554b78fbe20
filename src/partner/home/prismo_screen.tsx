import { useEffect } from 'preact/hooks';
import { CacheDeviceManager } from '../../app/bluetooth/cache_device_manager';
import {
  AccessoryHome,
  AccessoryRow,
  ConnectionButton,
} from '../../app/kit/accessory/accessory_home';
import { AccessoryPage } from '../../app/kit/accessory/accessory_page';
import { useModel } from '../../app/kit/change_notifier';
import { appLocale } from '../../app/kit/locale';
import { push, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { type GamepadBleModel, gamepadBleModel } from '../gamepad_ble_model';
import { askToEnd } from '../kit/dialog_card';
import { deviceImageName, deviceNameTitle, isSwitchModel } from '../pad/definitions';
import type { Pad } from '../pad/pad';
import { say } from '../pad/pad_connection';
import type { PartnerPage } from '../partner_room';
import { profilesOf, showServerError } from '../server/profile_server';
import { manualOf } from './manuals';
import styles from './prismo_screen.module.css';

/** The home page of a partner's pad. */
export default function PrismoScreen() {
  const model = useModel(gamepadBleModel());
  const { pad } = model;
  const device = model.curDevice === 'devNone' ? 'devPrismo2Lite' : model.curDevice;
  useModel(pad ?? model);
  const { name: locale } = useModel(appLocale);
  const close = useClose();
  useEffect(() => void pad?.readAll(), [pad]);
  useEffect(() => void (pad?.devUuid && register(pad)), [pad, pad?.devUuid]);

  const isConnected = model.connectionState === 'connected';
  const pageRow = (title: string, page: PartnerPage) => (
    <AccessoryRow title={title} isLink disable={!isConnected} onTap={() => void push(page)} />
  );
  const name = deviceNameTitle(device);
  const isGp72 = isSwitchModel(device);
  return (
    <div className={isConnected ? styles.page : styles.leftPage}>
      <AccessoryPage
        title={name}
        connected={isConnected}
        notice={!isConnected && S.timeoutConnectError}
      >
        <AccessoryHome picture={deviceImageName(device)} name={name}>
          {isGp72 ? (
            <AccessoryRow title={S.batteryStr}>
              <span className={styles.battery}>{pad?.battery}</span>
            </AccessoryRow>
          ) : (
            pageRow(S.game_pad_light_setting, 'prismoLightConfig')
          )}
          {pageRow(S.game_pad_config_setting, 'prismoDeviceConfig1s')}
          {pageRow(S.game_pad_macros_setting, 'prismoMacroConfig')}
          {isGp72 && pageRow(S.prismo_test, 'prismoTest')}
          {isGp72 && pageRow(S.prismo_calibration, 'calibrationMain')}
          {!isGp72 && pad?.isXinput && pageRow(S.game_pad_dpi_setting, 'prismoDpiSetting')}
          {!isGp72 && !pad?.isXinput && (
            <AccessoryRow title={S.game_pad_dpi_setting}>
              <small className={styles.reason}>{S.game_pad_dpi_setting_des}</small>
            </AccessoryRow>
          )}
          <AccessoryRow title={S.info_firmware}>
            <span>{pad?.firmwareVersion}</span>
          </AccessoryRow>
          {pageRow(S.prismo_information, '/device_info')}
          {manualOf(device, locale) && pageRow(S.prismo_instructions, '/prismo_instructions')}
          <ConnectionButton isConnected onTap={() => void disconnect(model, close)} />
        </AccessoryHome>
      </AccessoryPage>
    </div>
  );
}

/** The page closes with the connection. The pad, even one that has gone, doesn't come back by itself. */
async function disconnect(model: GamepadBleModel, close: () => void) {
  if (!(await askToEnd(() => S.device_disconnect))) return;
  close();
  const device = model.device ?? model.pad?.device;
  if (device) CacheDeviceManager.removeDevice(device.lastAdvertisedName, device.remoteId);
  model.disconnect(device);
}

/** Lets the profile server know the pad. */
async function register(pad: Pad) {
  const { code, data } = await profilesOf(pad).devRegister();
  if (data) say(`registered ${pad.devUuid}`);
  showServerError(code);
}
