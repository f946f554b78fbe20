import type { Color } from '../kit/colors/color';
import { SpUtil } from '../kit/sp_util';
import { I18tUtil } from '../text/i18t_util';

const LIGHT_PARAMETERS = [0x01, 0x0c, 0x00];
const RED = 0xffff0000;
const OPAQUE = 0xff000000;

const MEDIUM = 1;
const SLOW = 2;

/** The speeds as the user sees them, by their places. */
export const speeds = () => [
  I18tUtil.LIGHT_SPEED_FAST(),
  I18tUtil.LIGHT_SPEED_MID(),
  I18tUtil.LIGHT_SPEED_SLOW(),
];

/** The app used to keep the speed's name in the language of that time. */
const formerNames = ['Fast', 'Medium', 'Slow', '快速', '中等', '缓慢'];

const colorKey = (isGame: boolean) =>
  isGame ? 'headset_color_list_low_latency' : 'headset_color_list';

/** The light that the user wants. The headset can't tell its own, so it is given this one. */
export const headsetLight = {
  get isOn() {
    return SpUtil.getBool('headset_light_state', true);
  },
  set isOn(isOn) {
    void SpUtil.putBool('headset_light_state', isOn);
  },

  /** The place of one of the `speeds`. */
  get speed() {
    const name = SpUtil.getString('headset_light_speed');
    if (!name) return SpUtil.getInt('headset_light_speed', MEDIUM);
    const former = [...formerNames, ...speeds()].indexOf(name);
    // A name in any other language has always meant slow.
    return former < 0 ? SLOW : former % 3;
  },
  set speed(speed) {
    void SpUtil.putInt('headset_light_speed', speed);
  },

  /** Games and music have a colour each. */
  colorOf: (isGame: boolean): Color => headsetLight.storedColorOf(isGame) & 0xffffff,
  /** The colour of games or music with its opacity. */
  storedColorOf: (isGame: boolean) => SpUtil.getInt(colorKey(isGame), RED),
  setColor: (isGame: boolean, color: Color) => void SpUtil.putInt(colorKey(isGame), OPAQUE + color),

  /** Each of the three lamps is fully on, or off. */
  command(isGame: boolean) {
    const { isOn } = headsetLight;
    const color = headsetLight.colorOf(isGame);
    const speed = [0x1f, 0x4f][headsetLight.speed] ?? 0x7f;
    const lamps = [color >> 16, color >> 8, color].map((part) => isOn && (part & 0xff) === 0xff);
    return [...LIGHT_PARAMETERS, ...lamps.flatMap((lit) => [lit ? 4 : 0, speed, speed, 3, 1])];
  },
};
