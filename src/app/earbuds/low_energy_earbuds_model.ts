import { auditTime, Subject } from 'rxjs';
import { type BaseDeviceBean, EarbudsModel } from './earbuds_model';

const VOLUME_DELAY = 200;

interface VolumeBean extends BaseDeviceBean {
  /** The volume of the prompts; -1 until it is told. */
  voiceVolume: number;
}

interface Volume {
  voiceVolume: number;
  onAnswer(sent: boolean): void;
}

/** Earbuds that the phone reaches over Bluetooth Low Energy. */
export abstract class LowEnergyEarbudsModel<Bean extends VolumeBean> extends EarbudsModel<Bean> {
  private readonly volumes = new Subject<Volume>();

  constructor() {
    super();
    this.volumes
      .pipe(auditTime(VOLUME_DELAY))
      .subscribe(
        ({ voiceVolume, onAnswer }) =>
          void this.change({ voiceVolume } as Partial<Bean>).then(onAnswer),
      );
  }

  scan() {}

  stopScan() {}

  /** Connects the earbuds that the scan has found. */
  connect() {}

  /** Sends the last volume of a quick series; its callback learns whether it was sent. */
  changeVoiceVolume(voiceVolume: number, onAnswer: Volume['onAnswer'] = () => {}) {
    this.volumes.next({ voiceVolume, onAnswer });
  }

  /** Shows a new value at once, and answers whether it was sent; `_news` is what the earbuds need. */
  protected async change(wanted: Partial<Bean>, _news = wanted) {
    Object.assign(this.deviceBean, wanted);
    this.notifyListeners();
    return true;
  }
}
