import { useModel } from '../../app/kit/change_notifier';
import { S } from '../../app/text/partner_s';
import { gamepadBleModel } from '../gamepad_ble_model';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { DeviceBuildDataUtil } from '../server/device_build_data_util';
import styles from './device_info.module.css';

/** What the phone and the pad are, for those who ask for help. */
export default function DeviceInfo() {
  const { phoneModel, phoneVersion, appVersion } = DeviceBuildDataUtil;
  const model = useModel(gamepadBleModel());
  const { pad, deviceName } = model;
  useModel(pad ?? model);
  const rows = [
    [S.info_model, phoneModel],
    [S.info_systemVar, phoneVersion],
    [S.info_appVar, appVersion],
    [S.info_device, deviceName],
    [S.info_firmware, pad?.firmwareVersion],
  ];
  return (
    <PadPage title={S.prismo_information}>
      <ConfigBackground>
        <dl className={styles.rows}>
          {rows.map(([label, value]) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
      </ConfigBackground>
    </PadPage>
  );
}
