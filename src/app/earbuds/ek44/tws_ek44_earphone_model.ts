import type { BleDevice } from '../../../plugins/bluetooth_le/bluetooth_le';
import { once } from '../../kit/once';
import { earbudFamilies } from '../earbud_families';
import { LowEnergyEarbudsModel } from '../low_energy_earbuds_model';
import { batteriesIn, isDongle } from './ek44_advertisement';
import { CUSTOM_EQ, TwsEK44EarphoneDevice } from './tws_ek44_earphone_device';

const NAME = earbudFamilies.ek44.name;
const MAKER = 1494;

/** The EK44 earbuds as the screens see them. */
export class TwsEK44EarphoneModel extends LowEnergyEarbudsModel<TwsEK44EarphoneDevice> {
  readonly deviceBean = new TwsEK44EarphoneDevice();
  readonly updateKind = 'ek44';
  readonly updateTarget = 'VARNELKITE_TONELET_EK44';

  constructor() {
    super(NAME);
  }

  /** 1 normal, 2 noise reduction, 3 transparent, -1 not yet told. */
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

  /** 0 on, 1 off, -1 not yet told. */
  get micMode() {
    return this.deviceBean.micMode;
  }

  set micMode(micMode) {
    void this.change({ micMode });
  }

  /** In-ear detection: 0 on, 1 off. */
  changeInsertCheck(insertCheck: number) {
    void this.change({ insertCheck });
  }

  /** Touch gestures: 0 on, 1 off. */
  changeTouchMode(touchMode: number) {
    void this.change({ touchMode });
  }

  /** New actions of some gestures, by their numbers; the others stay. */
  changeClickEvent(clickEvents: Record<number, number>) {
    const all = { ...this.deviceBean.clickEvents, ...clickEvents };
    void this.change({ clickEvents: all }, { clickEvents });
  }

  /** The gains count with the user's own preset only. */
  changeMusicEq(eqMode: number, eqGains: number[]) {
    // Gains that the earbuds haven't told yet would be lost.
    if (eqMode === CUSTOM_EQ && this.deviceBean.eqMode === -1) return;
    void this.change(eqMode === CUSTOM_EQ ? { eqMode, eqGains } : { eqMode });
  }

  /** The prompts: 0 Kite Chan, 1 English. */
  changeVoiceMode(voiceMode: number) {
    void this.change({ voiceMode });
  }

  /**
   * The earbuds are known by what they advertise under their maker's number, whatever their name, and
   * by their name where the phone can't tell that.
   */
  protected describe({ lastAdvertisedName, manufacturerData }: BleDevice) {
    if (!manufacturerData) return lastAdvertisedName.includes(NAME) ? { name: NAME } : undefined;
    const data = manufacturerData[MAKER];
    if (data?.[1] !== 1) return undefined;
    return { name: NAME, is24G: isDongle(data[12]), ...batteriesIn(data.subarray(13)) };
  }

  protected async makeLink() {
    const { twsEK44EarphoneLink } = await import('./tws_ek44_earphone_link');
    return twsEK44EarphoneLink(this);
  }
}

export const twsEK44EarphoneModel = once(() => new TwsEK44EarphoneModel());
