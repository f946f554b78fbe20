import { ChangeNotifier } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import type { GameDatabase } from '../../stored_games/game_database';
import type { GameMacroConfigure, MappedDevice } from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { S } from '../../text/s';

/** Those that are switched on stand first. */
const inOrder = (macros: GameMacroConfigure[]) =>
  macros.toSorted((a, b) => Number(b.enable) - Number(a.enable));

/** The macros of one game and kind of accessory, one of which is selected. */
export class GameMacroDialogViewModel extends ChangeNotifier {
  /** None until they have been read. */
  gameMacroConfigureList?: GameMacroConfigure[];
  selectGameMacroConfigure?: GameMacroConfigure;

  constructor(
    readonly gameId: string,
    readonly deviceType: MappedDevice,
  ) {
    super();
  }

  /** Reads the macros. Never rejects. */
  async initData() {
    try {
      const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
      const macros = await gameMacroConfigurePorvider.selectGameConfigure(
        this.gameId,
        this.deviceType,
      );
      this.gameMacroConfigureList = inOrder(macros ?? []);
      const selected = this.selectGameMacroConfigure?.macroName;
      this.select(this.macros.find(({ macroName }) => macroName === selected));
    } catch (error) {
      tellFailure(error);
    }
  }

  private get macros() {
    return this.gameMacroConfigureList ?? [];
  }

  select(macro = this.macros[0]) {
    this.selectGameMacroConfigure = macro;
    this.notifyListeners();
  }

  /** Whether the macro's key starts another one, which has to be switched off first. */
  isOccupied = (macro: GameMacroConfigure) =>
    this.macros.some((other) => other !== macro && other.enable && other.btType === macro.btType);

  async enableMacro(enable: boolean, macro: GameMacroConfigure) {
    macro.enable = enable;
    this.gameMacroConfigureList = inOrder(this.macros);
    this.notifyListeners();
    await this.write((macros) => macros.update(macro));
  }

  async delete(macro: GameMacroConfigure) {
    this.gameMacroConfigureList = this.macros.filter((other) => other !== macro);
    this.select();
    await this.write((macros) => macros.deleteByBundleName(macro));
  }

  /** If a change can't be kept, the list shows again what is stored. */
  private async write(
    change: (macros: GameDatabase['gameMacroConfigurePorvider']) => Promise<number>,
  ) {
    try {
      const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
      if (!(await change(gameMacroConfigurePorvider))) await this.initData();
    } catch (error) {
      tellFailure(error);
      await this.initData();
    }
  }
}

function tellFailure(error: unknown) {
  Log.i('GameMacroDialogViewModel', error);
  showErrorToast(S.retry);
}
