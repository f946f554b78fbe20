import { system } from '../../../plugins/phone/system';
import { LightToggle } from '../../kit/accessory/device_card';
import { twsEK41EarphoneModel } from './tws_ek41_earphone_model';

/** Switches the light of the EK41 earbuds, on their card and on their home page. */
export const Ek41Light = ({ isLit }: { isLit: boolean }) => (
  <LightToggle
    on={isLit}
    onTap={() => {
      twsEK41EarphoneModel().changeLightMode();
      void system.mediumImpact();
    }}
  />
);
