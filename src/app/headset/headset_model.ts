import { ChangeNotifier } from '../kit/change_notifier';
import { once } from '../kit/once';
import { SpUtil } from '../kit/sp_util';
import { S } from '../text/s';
import type { CheckFirmwareUpdateData } from '../web/check_firmware_update_data';

const PLAY_MODE = 'headset_play_mode';

/** The gaming headset as the screens see it. */
export class HeadsetModel extends ChangeNotifier {
  isConnected = false;
  /** Percent; 0 until the headset has told it. */
  battery = 0;
  updateData?: CheckFirmwareUpdateData;

  get updateName() {
    return S.headsetTitleCard;
  }

  get playMode() {
    return SpUtil.getBool(PLAY_MODE) ? 'game' : 'music';
  }

  setPlayMode(game: boolean) {
    void SpUtil.putBool(PLAY_MODE, game);
    this.notifyListeners();
  }
}

export const headsetModel = once(() => new HeadsetModel());
