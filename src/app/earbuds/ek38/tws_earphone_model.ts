import { Log } from '../../kit/log';
import { once } from '../../kit/once';
import type { TwsSoundListBean } from '../../web/tws_repository';
import { earbudFamilies } from '../earbud_families';
import { TwsEarphoneDevice } from './tws_earphone_device';
import { TwsModel } from './tws_model';

/** The EK38 earbuds as the screens see them. */
export class TwsEarphoneModel extends TwsModel<TwsEarphoneDevice> {
  readonly deviceBean = new TwsEarphoneDevice();
  readonly updateKind = 'ek38';
  readonly updateTarget = 'Tws-Earphone-EK38';
  /** By the firmware that they suit. */
  private readonly soundLists = new Map<string, TwsSoundListBean>();
  /** The one that voices were asked for last. */
  private firmware = '';

  constructor() {
    super(earbudFamilies.ek38.name);
  }

  /** The voice packs on offer. They stay while the earbuds are away. */
  get soundList() {
    return this.soundLists.get(this.deviceBean.version || this.firmware);
  }

  /** 1 game mode, 0 music mode. */
  changeProcessMode(processMode: number) {
    void this.change({ processMode });
  }

  /**
   * Asks for the voice packs that suit the firmware, and answers whether they came. After a failure
   * the old list stays.
   */
  async getTwsSoundList() {
    const firmware = this.deviceBean.version || this.firmware;
    this.firmware = firmware;
    try {
      const { TwsRepository } = await import('../../web/tws_repository');
      this.soundLists.set(firmware, await TwsRepository.twsSoundList(firmware));
      this.notifyListeners();
      return true;
    } catch (error) {
      Log.i('TwsEarphoneModel', error);
      return false;
    }
  }

  protected async writeFirmware(
    address: string,
    path: string,
    onProgress: (percent: number) => void,
  ) {
    const { writeFirmware } = await import('./write_into_ek38');
    return writeFirmware(this, address, path, onProgress);
  }

  protected async makeLink() {
    const { twsEarphoneLink } = await import('./tws_earphone_link');
    return twsEarphoneLink(this);
  }
}

export const twsEarphoneModel = once(() => new TwsEarphoneModel());
