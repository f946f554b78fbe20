import { Subject } from 'rxjs';
import { once } from '../../kit/once';
import { earbudFamilies } from '../earbud_families';
import { TwsModel } from '../ek38/tws_model';
import { commandToMode, modeToCommand, type ProcessMode } from './process_modes';
import { TwsNrEarphoneDevice } from './tws_nr_earphone_device';
import type { TwsNrEarphoneLink } from './tws_nr_earphone_link';

const unknown: ProcessMode = { earphoneMode: -1, fitMode: -1, musicGameMode: -1 };
const usual: ProcessMode = { earphoneMode: 1, fitMode: 1, musicGameMode: 0 };

/** The VU40 earbuds as the screens see them. */
export class TwsNrEarphoneModel extends TwsModel<TwsNrEarphoneDevice> {
  readonly deviceBean = new TwsNrEarphoneDevice();
  readonly updateKind = 'vu40';
  /** The gestures as they are made: 0 tap, 1 double tap, 2 triple tap, 3 hold. */
  readonly touchEventUpload = new Subject<number>();
  readonly updateTarget = 'Tws-Earphone-VU40';
  private chip?: TwsNrEarphoneLink;

  constructor() {
    super(earbudFamilies.vu40.name);
  }

  /** 0 noise reduction, 1 normal, 2 transparent, -1 not yet reported. */
  get earphoneMode() {
    return this.mode.earphoneMode;
  }

  /** How noise is reduced: 0 wind, 1 deep, 2 balanced, 3 mild, 4 self-adaptive, -1 unknown. */
  get fitMode() {
    return this.mode.fitMode;
  }
  set fitMode(fitMode: number) {
    void this.changeMode({ fitMode });
  }

  /** 0 music, 1 games, -1 not yet reported. */
  get musicGameMode() {
    return this.mode.musicGameMode;
  }
  set musicGameMode(musicGameMode: number) {
    void this.changeMode({ musicGameMode });
  }

  /** Answers whether the earbuds have taken the mode: they reduce noise only while both are worn. */
  setEarphoneMode(earphoneMode: number) {
    return this.changeMode({ earphoneMode });
  }

  /** Reads again which preset the equaliser has. */
  getEQ() {
    if (this.isConnected) void this.chip?.readEQ();
  }

  /** The preset of the equaliser. */
  setEQ(eqMode: number) {
    void this.change({ eqMode });
  }

  protected async writeFirmware(
    address: string,
    path: string,
    onProgress: (percent: number) => void,
  ) {
    const { writeFirmware } = await import('./write_into_vu40');
    return writeFirmware(this, address, path, onProgress);
  }

  protected async makeLink() {
    const { TwsNrEarphoneLink } = await import('./tws_nr_earphone_link');
    this.chip = new TwsNrEarphoneLink(this);
    return this.chip;
  }

  private get mode() {
    return commandToMode(this.deviceBean.processMode) ?? unknown;
  }

  /** The earbuds take all parts of their mode at once, so the others must be known. */
  private async changeMode(part: Partial<ProcessMode>) {
    const { processMode } = this.deviceBean;
    if (processMode < 0) return false;
    const mode = commandToMode(processMode) ?? usual;
    return this.change({ processMode: modeToCommand({ ...mode, ...part }) });
  }
}

export const twsNrEarphoneModel = once(() => new TwsNrEarphoneModel());
