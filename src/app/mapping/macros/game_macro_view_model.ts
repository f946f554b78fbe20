import { ChangeNotifier } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import type { Box } from '../../kit/stage/stage_place';
import { boxOf, newPlace } from '../../stored_games/button_places';
import {
  type GameMapBt,
  GameMapBtList,
  newGameMapBt,
  readButtons,
  setposition,
} from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import type { GameMacroConfigure } from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';

const MOST_TAPS = 10;

/** What a macro taps, one after the other. The first tap is that of the key which starts it. */
export const tapsOf = ({ macroBtsId }: GameMacroConfigure) =>
  (readButtons(macroBtsId) ?? []).map((tap) => ({ ...tap, isMarcro: true }));

/** A macro that is being made or changed. Nothing is stored before it is saved. */
export class GameMacroViewModel extends ChangeNotifier {
  gameMapBtList: GameMapBt[];
  /** Milliseconds between two taps. */
  delayTime: number;
  /** What the user has counted up to. An official macro's taps stay as they are. */
  tapCount: number;

  constructor(readonly macro: GameMacroConfigure) {
    super();
    Log.i('GamepadMacroConfigureEdit', `GamepadMacroConfigureEdit11:  ${JSON.stringify(macro)}`);
    this.gameMapBtList = tapsOf(macro);
    this.tapCount = this.gameMapBtList.length;
    this.delayTime = this.gameMapBtList[0]?.deley ?? 0;
  }

  /** Puts another tap near the middle of the screen. */
  add() {
    const [trigger] = this.gameMapBtList;
    if (!trigger || this.tapCount === MOST_TAPS) return;
    this.tapCount++;
    if (!this.macro.official) this.gameMapBtList = [...this.gameMapBtList, this.copyOf(trigger)];
    this.notifyListeners();
  }

  private copyOf(trigger: GameMapBt) {
    const index = this.gameMapBtList.length + 1;
    const ids = this.gameMapBtList.map(({ tapReleaseSourceId = 0 }) => tapReleaseSourceId);
    const copy = {
      ...trigger,
      ...newGameMapBt({
        sName: `${trigger.sName}${index}`,
        sIscopy: true,
        isMarcro: true,
        tapReleaseSourceId: Math.max(...ids) + 1,
        index,
      }),
    };
    const { canvas } = InitDBData;
    const box = newPlace(boxOf(trigger, canvas).width, this.gameMapBtList, canvas);
    return setposition(copy, box, canvas);
  }

  /** Takes the last tap away, but never that of the key. */
  remove() {
    if (this.tapCount <= 1) return;
    this.tapCount--;
    if (!this.macro.official) this.gameMapBtList = this.gameMapBtList.slice(0, -1);
    this.notifyListeners();
  }

  move(tap: GameMapBt, box: Box) {
    setposition(tap, box, InitDBData.canvas);
    this.notifyListeners();
  }

  setDelayTime(delayTime: number) {
    this.delayTime = delayTime;
    this.notifyListeners();
  }

  /** Stores the macro and switches it on, in place of any other that its key has started. */
  async save(macroName: string) {
    const { gameMacroConfigurePorvider: macros, together } = await SqlDatabaseHelp.getInstance();
    const { parentGameId, deviceType, btType } = this.macro;
    const stored = (await macros.selectGameConfigure(parentGameId, deviceType)) ?? [];
    const isStored = stored.some((other) => other.macroName === macroName);
    const taps = this.gameMapBtList.map((tap) => ({ ...tap, deley: this.delayTime }));
    const macro: GameMacroConfigure = {
      ...this.macro,
      macroName,
      macroBtsId: GameMapBtList.toText(taps),
      enable: true,
    };
    await together(() => [
      ...stored
        .filter((other) => other.enable && other.btType === btType)
        .map((other) => macros.update({ ...other, enable: false })),
      isStored ? macros.update(macro) : macros.insert(macro),
    ]);
  }
}
