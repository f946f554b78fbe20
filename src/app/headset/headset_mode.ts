import { SpUtil } from '../kit/sp_util';

const PLAY_MODE = 'headset_play_mode';
const LHDC = 'headset_lhdc_switch';

/** How the headset plays. The app keeps it from one start to the next. */
export const headsetMode = {
  get isGame() {
    return SpUtil.getBool(PLAY_MODE);
  },
  set isGame(isGame) {
    void SpUtil.putBool(PLAY_MODE, isGame);
  },
  /** The better sound for music. */
  get hasLhdc() {
    return SpUtil.getBool(LHDC);
  },
  set hasLhdc(hasLhdc) {
    void SpUtil.putBool(LHDC, hasLhdc);
  },
};
