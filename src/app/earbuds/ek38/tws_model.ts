import { BondedEarbudsModel } from '../bonded_earbuds_model';
import { lastVolume } from '../last_volume';
import type { TwsEarphoneDevice } from './tws_earphone_device';

const VOLUME_DELAY = 400;

/** What can be changed in the EK38 earbuds and in their kin alike. */
export abstract class TwsModel<Bean extends TwsEarphoneDevice> extends BondedEarbudsModel<Bean> {
  /** Sends the last volume of a quick series; its callback learns whether it was accepted. */
  readonly changeVoiceVolume = lastVolume(VOLUME_DELAY, (voiceVolume) => this.set({ voiceVolume }));

  /** The language of the prompts: 0 Chinese, 1 English. */
  changeVoiceMode(voiceMode: number) {
    void this.set({ voiceMode });
  }

  /** In-ear detection: 1 on, 0 off. */
  changeCheckInsert(insertEarCheckEnable: number) {
    void this.set({ insertEarCheckEnable });
  }

  /** Selects an installed voice by its `SoundType`. Answers whether the earbuds took it. */
  changeVoiceIndex(voiceIndex: number) {
    return this.set({ voiceIndex });
  }

  /** The action codes of all twelve gestures. */
  changeClickEvent(clickEvents: number[]) {
    void this.set({ clickEvents });
  }

  /** Writes the firmware in a file into the earbuds. Answers whether they have taken it. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    const { address } = this;
    const isTaken = await this.writeFirmware(address ?? '', path, onProgress);
    if (isTaken && this.address === address) this.hasNewFirmware = false;
    return isTaken;
  }

  /** Writes it into the pair with this address, or fails if another has come before it begins. */
  protected abstract writeFirmware(
    address: string,
    path: string,
    onProgress: (percent: number) => void,
  ): Promise<boolean>;

  private set(wanted: Partial<TwsEarphoneDevice>) {
    return this.change(wanted as Partial<Bean>);
  }
}
