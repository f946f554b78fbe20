import { KeyboardConverter, STICK } from '../../keyboard/keyboard_converter';
import { ChangeNotifier } from '../../kit/change_notifier';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import type { GameMappingViewModel } from '../game_mapping_view_model';

/** What the layout's stick stands for. */
const stickKeys = ['W', 'A', 'S', 'D'];

const MAX_KEYS = 5;

/** The keys that a user presses to add them to a keyboard's layout. */
export class KeyboardInputModel extends ChangeNotifier {
  keyboardKeys: GameMapBt[] = [];
  /** The key that was pressed last is in use already. */
  hasRepeatKey = false;

  constructor(
    private readonly layout: Pick<GameMappingViewModel, 'buttons' | 'replacedBts' | 'addKeys'>,
  ) {
    super();
  }

  get isFull() {
    return this.keyboardKeys.length === MAX_KEYS;
  }

  add(keyCode: number) {
    if (this.isFull) return;
    const others = [...this.layout.buttons, ...this.layout.replacedBts, ...this.keyboardKeys];
    const key = KeyboardConverter.getGameMapBtFrom(keyCode, others);
    this.hasRepeatKey = others.some(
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

  save() {
    return this.layout.addKeys(this.keyboardKeys);
  }
}
