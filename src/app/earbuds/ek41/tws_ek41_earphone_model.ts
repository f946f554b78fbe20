import { Subject } from 'rxjs';
import { once } from '../../kit/once';
import { BondedEarbudsModel } from '../bonded_earbuds_model';
import { earbudFamilies } from '../earbud_families';
import { TwsEK41EarphoneDevice } from './tws_ek41_earphone_device';

/** The EK41 earbuds as the screens see them. They take no firmware from the app. */
export class TwsEK41EarphoneModel extends BondedEarbudsModel<TwsEK41EarphoneDevice> {
  readonly deviceBean = new TwsEK41EarphoneDevice();
  /** The gestures as they are made: 0 tap, 1 double tap, 2 triple tap, 3 hold. */
  readonly touchEventUpload = new Subject<number>();
  readonly updateTarget = undefined;

  constructor() {
    super(earbudFamilies.ek41.name);
  }

  /** 0 normal, 1 noise reduction, 2 transparent, -1 not yet reported. */
  get earphoneMode() {
    return this.deviceBean.processMode;
  }

  /** 0 music, 1 games, -1 not yet reported. */
  get musicGameMode() {
    return this.deviceBean.workMode;
  }
  set musicGameMode(workMode: number) {
    void this.change({ workMode });
  }

  setEarphoneMode(processMode: number) {
    void this.change({ processMode });
  }

  /** Switches the light of the earbuds on or off. */
  changeLightMode() {
    void this.change({ lightMode: this.deviceBean.lightMode === 0 ? 1 : 0 });
  }

  /** The preset of the equaliser. */
  changeMusicEq(eqMode: number) {
    void this.change({ eqMode });
  }

  /** The language of the prompts: 0 Chinese, 1 English. */
  changeVoiceMode(voiceMode: number) {
    void this.change({ voiceMode });
  }

  /** The action codes of all eight gestures. */
  changeClickEvent(clickEvents: number[]) {
    void this.change({ clickEvents });
  }

  protected async makeLink() {
    const { twsEK41EarphoneLink } = await import('./tws_ek41_earphone_link');
    return twsEK41EarphoneLink(this);
  }
}

export const twsEK41EarphoneModel = once(() => new TwsEK41EarphoneModel());
