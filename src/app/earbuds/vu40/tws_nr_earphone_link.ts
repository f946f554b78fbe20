import {
  plumageQualcomm,
  QualcommConnection,
} from '../../../plugins/plumage_qualcomm/plumage_qualcomm';
import { Log } from '../../kit/log';
import { Command, twsLanguage } from '../ek38/tws_earphone_frames';
import { SerialEarbudsLink } from '../links/serial_earbuds_link';
import type { Way } from '../links/serial_line';
import type { TwsNrEarphoneDevice } from './tws_nr_earphone_device';
import type { TwsNrEarphoneModel } from './tws_nr_earphone_model';

const vu40Language = twsLanguage({
  changeReply: 0x40,
  uploads: [Command.ProcessMode, Command.Battery, Command.Gesture],
  editions: [1, 2, 3],
  tellsVoiceVolume: () => false,
});

const chip: Way = {
  connect: QualcommConnection.toAddress,
  openingDelay: 0,
};

/** What the app and the VU40 earbuds say to each other. The chip keeps the equaliser itself. */
export class TwsNrEarphoneLink extends SerialEarbudsLink<TwsNrEarphoneDevice> {
  constructor(model: TwsNrEarphoneModel) {
    super(model, vu40Language, chip);
  }

  override async change(change: Partial<TwsNrEarphoneDevice>) {
    const { eqMode } = change;
    if (eqMode === undefined) return super.change(change);
    const end = this.wish(change);
    const isTaken = await plumageQualcomm.setEQ(eqMode).then(
      () => true,
      () => false,
    );
    end(isTaken);
    return isTaken;
  }

  protected override readAll() {
    super.readAll();
    void this.readEQ();
  }

  /** Asks the chip which preset it keeps. */
  async readEQ() {
    try {
      const eqMode = await plumageQualcomm.getCurEQ();
      if (eqMode !== null) this.hold({ eqMode });
    } catch (error) {
      Log.i('TwsNrEarphoneLink', error);
    }
  }
}
