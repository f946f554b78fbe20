import { KeyboardConverter } from '../../keyboard/keyboard_converter';
import { ChangeNotifier } from '../../kit/change_notifier';
import { type GameMapBt, setposition } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { changeLayout, layoutInUse } from '../../stored_games/layouts';
import { buttonsOf } from '../../stored_games/templates';

/** What the layout's stick stands for. */
const STICK = '_directMapbt';
const stickKeys = ['W', 'A', 'S', 'D'];

const MAX_KEYS = 5;

/** The keys that a user presses to add them to the keyboard's layout of a game. */
export class KeyboardInputModel extends ChangeNotifier {
  keyboardKeys: GameMapBt[] = [];
  /** The key that was pressed last is in use already. */
  hasRepeatKey = false;
  private layoutKeys: GameMapBt[] = [];

  constructor(private readonly gameId: string) {
    super();
  }

  get isFull() {
    return this.keyboardKeys.length === MAX_KEYS;
  }

  async load() {
    const layout = await layoutInUse(this.gameId, 'keyboard');
    this.layoutKeys = layout ? buttonsOf(layout) : [];
  }

  add(keyCode: number) {
    if (this.isFull) return;
    const key = KeyboardConverter.getGameMapBtFrom(keyCode);
    this.hasRepeatKey = [...this.layoutKeys, ...this.keyboardKeys].some(
      ({ sName }) =>
        sName === key.sName || (sName === STICK && stickKeys.includes(key.sName ?? '')),
    );
    if (!this.hasRepeatKey) this.keyboardKeys = [...this.keyboardKeys, key];
    this.notifyListeners();
  }

  deleteKey(key: GameMapBt) {
    this.keyboardKeys = this.keyboardKeys.filter((other) => other !== key);
    this.hasRepeatKey = false;
    this.notifyListeners();
  }

  /** Adds the keys to the layout in use, side by side. Answers whether there is one. */
  async save() {
    const layout = await layoutInUse(this.gameId, 'keyboard');
    if (!layout) return false;
    await changeLayout(layout, (buttons) => [...buttons, ...this.laidBeside(buttons)]);
    return true;
  }

  private laidBeside(buttons: GameMapBt[]) {
    const count = this.keyboardKeys.length;
    const lastId = Math.max(0, ...buttons.map(({ tapReleaseSourceId = 0 }) => tapReleaseSourceId));
    return this.keyboardKeys.map((key, index) => {
      const { sDx: left = 0, sDy: top = 0, sWidth: side = 0 } = key;
      const shift = (index - (count - 1) / 2) * side * 1.25;
      return setposition(
        { ...key, tapReleaseSourceId: lastId + 1 + index },
        { left: left + shift, top, width: side, height: side },
        InitDBData.canvas,
      );
    });
  }
}
