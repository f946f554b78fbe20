import { useEffect, useState } from 'react';
import { BluetoothStateUtils } from '../../../bluetooth/bluetooth_state_utils';
import { useModel } from '../../../kit/change_notifier';
import { Log } from '../../../kit/log';
import { ProviderManager } from '../../../shell/provider_manager';
import { S } from '../../../text/s';
import { linkOf } from '../../cooler_link';
import { FanLightSettings } from './fan_light_settings';
import { LightPage } from './light_page';
import styles from './light_page.module.css';
import { SwitchRow } from './light_rows';
import { OnlyLightRow } from './only_light_row';

function setCoolerLightShow(isShown: boolean) {
  BluetoothStateUtils.coolerLightShow = isShown;
  Log.i('CheckImageButton', `BluetoothStateUtils.instance.coolerLightShow: ${isShown}`);
}

/** The light of the Gripfrost coolers. */
export default function CoolerLightCL53Widget() {
  const model = useModel(ProviderManager.coolerModel);
  const { light } = linkOf(model);
  const bean = light.cl53lightEffectParamBean;
  const [choices, setChoices] = useState(0);
  useEffect(() => {
    setCoolerLightShow(true);
    return () => setCoolerLightShow(false);
  }, []);

  return (
    <LightPage>
      <section className={styles.card}>
        <SwitchRow
          title={S.cooler_light}
          description={S.cooler_light_des}
          isOn={bean.lightState}
          onChanged={(isOn) => light.setLightState(isOn)}
        />
      </section>
      {bean.lightState && (
        <FanLightSettings
          bean={bean}
          colorKey={choices}
          onEffect={(code) => {
            setChoices(choices + 1);
            light.setCL53LightMode(code);
          }}
          onScheme={(mode) => {
            setChoices(choices + 1);
            light.setCL53ColorMode(mode);
          }}
          onSpeedMove={(speed) => {
            bean.setSpeedMode(speed);
            model.notifyListeners();
          }}
          onSpeed={(speed) => light.setCL53Speed(speed)}
          onColor={(index, color) => {
            bean.colorList[index] = color;
            light.sendLightEffectModel();
            model.notifyListeners();
          }}
        >
          <OnlyLightRow fanMode={bean.isType1007 ? 251 : 0} />
        </FanLightSettings>
      )}
    </LightPage>
  );
}
