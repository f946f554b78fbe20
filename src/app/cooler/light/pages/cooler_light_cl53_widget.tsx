/*
 * Connects the shared fan light settings to the `setCL53...` methods of the cooler's light, which
 * receive the user's choices. The bean is changed in place, so the page relies on the model's
 * notifications to be drawn again. While the page is mounted, a flag outside it says that the
 * light is being shown.
 */
import { useEffect } from 'preact/hooks';
import { BluetoothStateUtils } from '../../../bluetooth/bluetooth_state_utils';
import { useModel } from '../../../kit/change_notifier';
import { Log } from '../../../kit/log';
import { linkOf } from '../../cooler_link';
import { coolerModel } from '../../cooler_model';
import { FanLightSettings } from './fan_light_settings';
import { LightPage } from './light_page';
import { OnlyLightRow } from './only_light_row';

function setCoolerLightShow(isShown: boolean) {
  BluetoothStateUtils.coolerLightShow = isShown;
  Log.i('CheckImageButton', `BluetoothStateUtils.instance.coolerLightShow: ${isShown}`);
}

/** The light of the Gripfrost coolers. */
export default function CoolerLightCL53Widget() {
  const model = useModel(coolerModel());
  const { light } = linkOf(model);
  const bean = light.cl53lightEffectParamBean;
  useEffect(() => {
    // With no dependencies this runs on mounting and its cleanup on leaving, so redraws do not
    // touch the flag.
    setCoolerLightShow(true);
    return () => setCoolerLightShow(false);
  }, []);

  return (
    <LightPage name="coolerLightPageCL53">
      <FanLightSettings
        bean={bean}
        onSwitch={(isOn) => void light.setLightState(isOn)}
        onEffect={(code) => light.setCL53LightMode(code)}
        onScheme={(mode) => light.setCL53ColorMode(mode)}
        onSpeed={(speed) => light.setCL53Speed(speed)}
      >
        <OnlyLightRow fanMode={bean.isType1007 ? 251 : 0} />
      </FanLightSettings>
    </LightPage>
  );
}
