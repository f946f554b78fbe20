import { ChangeNotifier } from '../../kit/change_notifier';
import { once } from '../../kit/once';
import type { PeripheralState } from '../peripheral_state';

/** What the EK41 earbuds last reported. */
export class TwsEK41EarphoneDevice {
  /** 0 off, 1 on, -1 not yet reported. */
  lightMode = -1;
}

/** The EK41 earbuds as the screens see them. */
export class TwsEK41EarphoneModel extends ChangeNotifier {
  state: PeripheralState = 'DISCONNECTED';
  deviceBean = new TwsEK41EarphoneDevice();
  /** 0 normal, 1 noise reduction, 2 transparent, -1 not yet reported. */
  earphoneMode = 0;

  setEarphoneMode(mode: number) {
    this.earphoneMode = mode;
    this.notifyListeners();
  }

  changeLightMode() {
    this.deviceBean.lightMode = this.deviceBean.lightMode === 0 ? 1 : 0;
    this.notifyListeners();
  }
}

export const twsEK41EarphoneModel = once(() => new TwsEK41EarphoneModel());
