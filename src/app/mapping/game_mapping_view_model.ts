import { gamepadModel } from '../gamepad/gamepad_model';
import { ChangeNotifier } from '../kit/change_notifier';
import { Log } from '../kit/log';
import type { Box } from '../kit/stage/stage_place';
import { isThrown } from '../stored_games/button_copies';
import { boxOf } from '../stored_games/button_places';
import { type GameMapBt, GameMapBtList, setposition } from '../stored_games/game_map_bt';
import { InitDBData } from '../stored_games/init_db_data';
import { changeLayout, layoutInUse } from '../stored_games/layouts';
import type { GameBtConfigure, MappedDevice } from '../stored_games/rows';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { buttonsOf } from '../stored_games/templates';
import { usableButtons } from '../stored_games/usable_buttons';
import { stickWidth } from './canvas/canvas_geometry';
import { bringBack, takeOver, without } from './layout_changes';
import { tapsOf } from './macros/game_macro_view_model';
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
  /** The newest load. */
  loaded: Promise<void>;
  /** The controls that start a macro. */
  private taken = new Set<string>();

  constructor(
    readonly gameId: string,
    readonly deviceType: MappedDevice,
  ) {
    super();
    Log.i(TAG, `GameMappingViewModel  gameId: ${gameId} gameConfigureId: ${gameId}`);
    this.loaded = this.loadData();
  }

  get background() {
    return this.layout?.bgPath;
  }

  /** What the canvas shows: no deleted buttons, and the extra ones only while they can be used. */
  get gameMpBtList() {
    const buttons = [...this.buttons, ...this.macroBts];
    return usableButtons(
      this.gameId,
      buttons.filter((button) => !isThrown(button)),
    );
  }

  /** Reads the stored layout, which drops all changes that aren't saved, or keeps them. Never rejects. */
  loadData(keepsUnsaved = false) {
    const load = () => this.load(keepsUnsaved);
    this.loaded = load()
      .catch(load) // A move over the game that isn't known yet would undo the next one here.
      .catch((error) => Log.i(TAG, error));
    return this.loaded;
  }

  private async load(keepsUnsaved: boolean) {
    const layout = await layoutInUse(this.gameId, this.deviceType);
    if (!layout) return;
    Log.i(TAG, `configureMapBtList: ${layout.configureMapBtList}`);
    Log.i(TAG, `gameId: ${this.gameId}`);
    const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    const macros = await gameMacroConfigurePorvider.selectGameConfigure(
      this.gameId,
      this.deviceType,
    );
    if (macros) Log.i(TAG, `gameMacroConfigurList: ${JSON.stringify(macros)}`);
    // Where nothing can be read that a macro taps, its button stays.
    const enabled = macros?.filter((macro) => macro.enable && tapsOf(macro).length > 0) ?? [];
    for (const { macroBtsId } of enabled) Log.i(TAG, `macroBtsId enable: ${macroBtsId}`);
    this.taken = new Set(enabled.map(({ btType }) => btType));
    const stored = buttonsOf(layout);
    if (keepsUnsaved) this.takeOver(stored);
    else this.lay(stored);
    this.layout = layout;
    this.macroBts = enabled.flatMap(tapsOf).map((tap) => ({ ...tap, disable: true }));
    Log.i(TAG, `gameMpBtList before: ${stored.length}`);
    for (const { sBttype } of stored) Log.i(TAG, `sBttype is ${sBttype}`);
    Log.i(TAG, `gameMpBtList after: ${this.buttons.length}`);
    Log.i(TAG, `macroBts: ${GameMapBtList.toText(this.macroBts)}`);
    this.notifyListeners();
  }

  private lay(buttons: GameMapBt[]) {
    const isTaken = ({ sBttype = '' }: GameMapBt) => this.taken.has(sBttype);
    this.buttons = buttons.filter((button) => !isTaken(button));
    this.replacedBts = buttons.filter(isTaken);
  }

  /** Changes what has been changed in the stored layout meanwhile, as over the game. */
  private takeOver(stored: GameMapBt[]) {
    const before = this.layout ? buttonsOf(this.layout) : [];
    this.lay(takeOver([...this.buttons, ...this.replacedBts], before, stored));
  }

  /** Stores the layout, and tells the accessory. Rejects if it could not be stored. */
  async save() {
    if (!this.layout) return;
    await this.changeStored(() => [...this.buttons, ...this.replacedBts]);
    await this.play();
  }

  /** Lets the accessory play the stored layout. Never rejects. */
  private play() {
    return SendUtil.sendKeyMapping(this.gameId, this.deviceType).catch((error) =>
      Log.i(TAG, error),
    );
  }

  /** Goes back to the stored layout, and lets a gamepad forget what it was told since. */
  async restore() {
    if (this.deviceType === 'gamepad') void gamepadModel().reset();
    await this.loadData();
  }

  /** Throws a button away, here and in the stored layout. A gamepad's can be brought back. */
  async deleteStored(button: GameMapBt) {
    const { buttons: shown, deviceType } = this;
    const throwAway = (buttons: GameMapBt[]) => without(buttons, button, shown, deviceType);
    this.buttons = throwAway(shown);
    await this.storeAtOnce(throwAway);
  }

  /** Brings back the deleted controls, here and in the stored layout. */
  async restoreDeletedKey() {
    bringBack([...this.buttons, ...this.replacedBts]);
    await this.storeAtOnce(bringBack);
  }

  /** Adds buttons, here and in the stored layout. */
  async addKeys(keys: GameMapBt[]) {
    const add = (buttons: GameMapBt[]) => [...buttons, ...keys];
    await this.changeStored(add);
    this.buttons = add(this.buttons);
    this.notifyListeners();
    await this.play();
  }

  /** Stores a change that the canvas shows already. What else isn't saved there stays so. */
  private async storeAtOnce(change: (buttons: GameMapBt[]) => GameMapBt[]) {
    this.notifyListeners();
    await this.changeStored(change);
    await this.play();
    await this.stateChangeSave();
  }

  private async changeStored(change: (buttons: GameMapBt[]) => GameMapBt[]) {
    await this.loaded;
    if (!this.layout) return;
    this.layout = await changeLayout(this.layout, (stored) => {
      this.takeOver(stored);
      return change(stored);
    });
  }

  /** Lets a gamepad play the layout as it is now. Nothing is stored. */
  async stateChangeSave() {
    Log.i(TAG, `SendUtil.getInstance: ${GameMapBtList.toText(this.gameMpBtList)}`);
    if (this.deviceType !== 'gamepad') return;
    Log.i(TAG, `SendUtil.getInstance111111: ${GameMapBtList.toText(this.buttons)}`);
    await SendUtil.sendMapping(this.gameId, this.buttons);
  }

  /** Something has changed: shows it, and tells a gamepad. */
  refresh() {
    this.notifyListeners();
    void this.stateChangeSave();
  }

  /** Reads the stored layout again, which is played from now on. Never rejects. */
  async refreshView() {
    await this.loadData();
    await this.play();
  }

  /** A button has been laid elsewhere. */
  setBtUpChange(button: GameMapBt, box: Box) {
    setposition(button, box, InitDBData.canvas);
    Log.i(TAG, `_gameList: ${GameMapBtList.toText(this.gameMpBtList)}`);
    Log.i(TAG, '++_pointUpStateChangeSave++');
    this.refresh();
  }

  private get stick() {
    return this.buttons.find(({ sBttype }) => sBttype === 'rocker_bt');
  }
  private get mouse() {
    return this.buttons.find(({ sName }) => sName === 'mouse');
  }

  getRockerWidth() {
    return this.stick && boxOf(this.stick, InitDBData.canvas).width;
  }

  /** Makes the stick as wide as a number from 10 to 50 stands for. */
  updateRockerWidth(value: number) {
    if (!this.stick) return;
    const { canvas } = InitDBData;
    const side = stickWidth(value, canvas);
    const { left, top } = boxOf(this.stick, canvas);
    const box = {
      left: Math.min(left, canvas.width - side),
      top: Math.min(top, canvas.height - side),
      width: side,
      height: side,
    };
    setposition(this.stick, box, canvas);
    const limits = `maxWidth ${stickWidth(50, canvas)} minWidth ${stickWidth(10, canvas)}`;
    const stick = GameMapBtList.toText([this.stick]);
    Log.i(TAG, `${limits} rockerWidth ${side} gameMapBt: ${stick}`);
    this.notifyListeners();
  }

  getMouseRadius() {
    return this.mouse?.mouseRadius;
  }

  setMouseRadius(radius: number) {
    if (this.mouse) this.mouse.mouseRadius = radius;
  }
}
