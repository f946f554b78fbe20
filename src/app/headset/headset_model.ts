import { ChangeNotifier } from '../kit/change_notifier';
import { SpUtil } from '../kit/sp_util';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

const PLAY_MODE = 'headset_play_mode';

/** The gaming headset as the screens see it. */
export class HeadsetModel extends ChangeNotifier {
  isConnected = false;
  /** Percent; 0 until the headset has told it. */
  battery = 0;
  updateData?: CheckFirmwareUpdateData;

  get playMode() {
    return SpUtil.getBool(PLAY_MODE) ? 'game' : 'music';
  }

  setPlayMode(game: boolean) {
    void SpUtil.putBool(PLAY_MODE, game);
    this.notifyListeners();
  }
}
