import { auditTime, Subject } from 'rxjs';
import { Log } from '../../kit/log';
import { once } from '../../kit/once';
import { TwsRepository, type TwsSoundListBean } from '../../web/tws_repository';
import { BondedEarbudsModel } from '../bonded_earbuds_model';
import { TwsEarphoneDevice } from './tws_earphone_device';

const VOLUME_DELAY = 400;

interface Volume {
  voiceVolume: number;
  onAnswer(accepted: boolean): void;
}

/** The EK38 earbuds as the screens see them. */
export class TwsEarphoneModel extends BondedEarbudsModel<TwsEarphoneDevice> {
  readonly deviceBean = new TwsEarphoneDevice();
  /** The voice packs on offer. */
  soundList?: TwsSoundListBean;
  protected readonly updateTarget = 'Tws-Earphone-EK38';

  private readonly volumes = new Subject<Volume>();

  constructor() {
    super('Varnel Kite Tonelet');
    this.volumes
      .pipe(auditTime(VOLUME_DELAY))
      .subscribe(({ voiceVolume, onAnswer }) => void this.change({ voiceVolume }).then(onAnswer));
  }

  /** 1 game mode, 0 music mode. */
  changeProcessMode(processMode: number) {
    void this.change({ processMode });
  }

  /** The language of the prompts: 0 Chinese, 1 English. */
  changeVoiceMode(voiceMode: number) {
    void this.change({ voiceMode });
  }

  /** In-ear detection: 1 on, 0 off. */
  changeCheckInsert(insertEarCheckEnable: number) {
    void this.change({ insertEarCheckEnable });
  }

  /** Selects an installed voice pack by its `SoundType`. Answers whether the earbuds took it. */
  changeVoiceIndex(voiceIndex: number) {
    return this.change({ voiceIndex });
  }

  /** The action codes of all twelve gestures. */
  changeClickEvent(clickEvents: number[]) {
    void this.change({ clickEvents });
  }

  /** Shows new action codes before the earbuds have answered. */
  setDeviceBean(codes: number[]) {
    this.deviceBean.clickEvents = codes;
    this.notifyListeners();
  }

  /** Sends the last volume of a quick series; its callback learns whether it was accepted. */
  changeVoiceVolume(voiceVolume: number, onAnswer: Volume['onAnswer']) {
    this.volumes.next({ voiceVolume, onAnswer });
  }

  /** Asks for the voice packs that suit the firmware. After a failure the old list stays. */
  async getTwsSoundList() {
    const { version } = this.deviceBean;
    try {
      const list = await TwsRepository.twsSoundList(version);
      if (version !== this.deviceBean.version) return; // other earbuds have come
      this.soundList = list;
      this.notifyListeners();
    } catch (error) {
      Log.i('TwsEarphoneModel', error);
    }
  }

  protected async makeLink() {
    const { TwsEarphoneLink } = await import('./tws_earphone_link');
    return new TwsEarphoneLink(this);
  }
}

export const twsEarphoneModel = once(() => new TwsEarphoneModel());
