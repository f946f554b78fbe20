import type { BleDevice } from '../../../plugins/bluetooth_le/bluetooth_le';
import { once } from '../../kit/once';
import { earbudFamilies } from '../earbud_families';
import { LowEnergyEarbudsModel } from '../low_energy_earbuds_model';
import { TwsEK50EarphoneDevice } from './tws_ek50_earphone_device';

const MAKER = 18520;
const OVERSEAS = 1;

/** The EK50 earbuds as the screens see them. */
export class TwsEK50EarphoneModel extends LowEnergyEarbudsModel<TwsEK50EarphoneDevice> {
  readonly deviceBean = new TwsEK50EarphoneDevice();
  readonly updateKind = 'ek50';

  constructor() {
    super(earbudFamilies.ek50.name);
  }

  get isCharged() {
    return this.deviceBean.battery >= 55;
  }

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

  /** Those sold overseas have a firmware of their own. */
  get updateTarget() {
    const target = 'VARNELKITE_TONELET_EK50';
    return this.connectedDevice?.region === OVERSEAS ? `${target}_OVERSEA` : target;
  }

  protected describe({ lastAdvertisedName, manufacturerData }: BleDevice) {
    return { name: lastAdvertisedName, region: manufacturerData?.[MAKER]?.[10] };
  }

  protected async makeLink() {
    const { twsEK50EarphoneLink } = await import('./tws_ek50_earphone_link');
    return twsEK50EarphoneLink(this);
  }
}

export const twsEK50EarphoneModel = once(() => new TwsEK50EarphoneModel());
