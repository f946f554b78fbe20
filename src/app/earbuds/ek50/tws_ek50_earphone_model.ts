import { once } from '../../kit/once';
import { LowEnergyEarbudsModel } from '../low_energy_earbuds_model';
import { TwsEK50EarphoneDevice } from './tws_ek50_earphone_device';

/** The EK50 earbuds as the screens see them. */
export class TwsEK50EarphoneModel extends LowEnergyEarbudsModel<TwsEK50EarphoneDevice> {
  readonly deviceBean = new TwsEK50EarphoneDevice();
  protected readonly updateTarget = 'VARNELKITE_TONELET_EK50';

  /** 0 normal, 1 noise reduction, 2 transparent, -1 not yet told. */
  get earphoneMode() {
    return this.deviceBean.processMode;
  }

  setEarphoneMode(processMode: number, processLevel: number) {
    void this.change({ processMode, processLevel });
  }

  /** 0 music, 1 games, -1 not yet told. */
  get musicGameMode() {
    return this.deviceBean.workMode;
  }

  set musicGameMode(workMode) {
    void this.change({ workMode });
  }

  changeMusicEq(eqMode: number) {
    void this.change({ eqMode });
  }

  /** The actions of all twelve gestures. */
  changeClickEvent(clickEvents: number[]) {
    void this.change({ clickEvents });
  }

  /** The prompts: 0 English, 1 Kite Chan. */
  changeVoiceMode(voiceMode: number) {
    void this.change({ voiceMode });
  }
}

export const twsEK50EarphoneModel = once(() => new TwsEK50EarphoneModel());
