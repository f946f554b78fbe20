import { gamepadModel } from '../gamepad/gamepad_model';
import { type GameMapBt, GameMapBtList, setposition } from '../games/data/game_map_bt';
import { InitDBData } from '../games/data/init_db_data';
import type { GameBtConfigure, MappedDevice } from '../games/data/rows';
import { SqlDatabaseHelp } from '../games/data/sql_database_help';
import { templateButtons } from '../games/data/templates';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import type { Box } from '../kit/stage/stage_place';
import { SendUtil } from './send_util';

const TAG = 'MappingWidget';

/** The layout of a game on a canvas, and the macros that take the place of its buttons. */
export class GameMappingViewModel extends ChangeNotifier {
  /** The stored layout; none until it has been loaded. */
  layout?: GameBtConfigure;
  /** What can be edited of it. */
  buttons: GameMapBt[] = [];
  /** The buttons whose controls start a macro, and the taps of these macros. */
  replacedBts: GameMapBt[] = [];
  macroBts: GameMapBt[] = [];

  constructor(
    readonly gameId: string,
    readonly deviceType: MappedDevice,
  ) {
    super();
    void this.loadData();
  }

  get background() {
    return this.layout?.bgPath;
  }

  /** What the canvas shows: no deleted buttons, and the extra ones only while they can be used. */
  get gameMpBtList() {
    const hidden = SpUtil.getBool(this.gameId) ? [] : ['ext_l', 'ext_r'];
    return [...this.buttons, ...this.macroBts].filter(
      ({ advanceType, sBttype = '' }) => advanceType !== 'type_null' && !hidden.includes(sBttype),
    );
  }

  /** Reads the stored layout, which drops all changes since. Never rejects. */
  async loadData() {
    try {
      const { gameBtConfigurePorvider, gameMacroConfigurePorvider } =
        await SqlDatabaseHelp.getInstance();
      const [layouts = [], macros = []] = await Promise.all([
        gameBtConfigurePorvider.selectGameConfigure(this.gameId, this.deviceType),
        gameMacroConfigurePorvider.selectGameConfigure(this.gameId, this.deviceType),
      ]);
      const layout = layouts.find(({ enable }) => enable);
      if (!layout) return;
      const enabled = macros.filter(({ enable }) => enable);
      const taken = new Set(enabled.map(({ btType }) => btType));
      const stored = buttonsOf(layout.configureMapBtList) ?? templateButtons(this.deviceType);
      const isTaken = ({ sBttype = '' }: GameMapBt) => taken.has(sBttype);
      this.layout = layout;
      this.buttons = stored.filter((button) => !isTaken(button));
      this.replacedBts = stored.filter(isTaken);
      this.macroBts = enabled
        .flatMap(({ macroBtsId }) => buttonsOf(macroBtsId) ?? [])
        .map((tap) => ({ ...tap, isMarcro: true, disable: true }));
      this.notifyListeners();
    } catch (error) {
      Log.i(TAG, error);
    }
  }

  /** Stores the layout, and tells the accessory. Rejects if it could not be stored. */
  async save() {
    if (!this.layout) return;
    const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    this.layout.configureMapBtList = GameMapBtList.toText([...this.buttons, ...this.replacedBts]);
    await gameBtConfigurePorvider.update(this.layout);
    await SendUtil.sendKeyMapping(this.gameId, this.deviceType);
    if (this.deviceType !== 'gamepad') return;
    const { landWidth, landHeight } = InitDBData;
    const sides = [landWidth, landHeight] as const;
    const [width, height] = sides.map((side) => Math.trunc(side * devicePixelRatio));
    void gamepadModel().save();
    void gamepadModel().writeScreenPixels(
      width ?? 0,
      height ?? 0,
      Math.trunc(landWidth),
      Math.trunc(landHeight),
    );
  }

  /** Goes back to the stored layout, and lets a gamepad forget what it was told since. */
  async restore() {
    if (this.deviceType === 'gamepad') void gamepadModel().reset();
    await this.loadData();
  }

  /** Lets a gamepad play the layout as it is now. Nothing is stored. */
  async stateChangeSave() {
    if (this.deviceType !== 'gamepad') return;
    await SendUtil.sendMapping(this.gameId, this.buttons, this.deviceType);
  }

  /** Something has changed: shows it, and tells a gamepad. */
  refresh() {
    this.notifyListeners();
    void this.stateChangeSave();
  }

  /** A button has been laid elsewhere. */
  setBtUpChange(button: GameMapBt, box: Box) {
    const { landWidth: width, landHeight: height } = InitDBData;
    setposition(button, box, { width, height });
    this.refresh();
  }
}

/** The buttons in a stored text, if it can be read. */
function buttonsOf(text: string) {
  try {
    return GameMapBtList.getMapBtList(text);
  } catch (error) {
    Log.i(TAG, error);
    return undefined;
  }
}
