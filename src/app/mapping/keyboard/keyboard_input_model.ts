import { ChangeNotifier } from '../../kit/change_notifier';
import { type GameMapBt, GameMapBtList, setposition } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { buttonsOf } from '../../stored_games/templates';
import { KeyboardConverter } from './keyboard_converter';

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
    this.layoutKeys = (await this.enabledLayout())?.buttons ?? [];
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
    const layout = await this.enabledLayout();
    if (!layout) return false;
    const { provider, row, buttons } = layout;
    const count = this.keyboardKeys.length;
    const lastId = Math.max(0, ...buttons.map(({ tapReleaseSourceId = 0 }) => tapReleaseSourceId));
    const added = this.keyboardKeys.map((key, index) => {
      const { sDx: left = 0, sDy: top = 0, sWidth: side = 0 } = key;
      const shift = (index - (count - 1) / 2) * side * 1.25;
      return setposition(
        { ...key, tapReleaseSourceId: lastId + 1 + index },
        { left: left + shift, top, width: side, height: side },
        { width: InitDBData.landWidth, height: InitDBData.landHeight },
      );
    });
    const configureMapBtList = GameMapBtList.toText([...buttons, ...added]);
    await provider.update({ ...row, configureMapBtList });
    return true;
  }

  private async enabledLayout() {
    const { gameBtConfigurePorvider: provider } = await SqlDatabaseHelp.getInstance();
    const rows = await provider.selectGameConfigure(this.gameId, 'keyboard');
    const row = rows?.find(({ enable }) => enable);
    return row && { provider, row, buttons: buttonsOf(row) };
  }
}
