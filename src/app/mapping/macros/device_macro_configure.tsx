import { useEffect, useState } from 'preact/hooks';
import { showErrorToast } from '../../kit/dialogs/toast';
import { Log } from '../../kit/log';
import { push, useClose } from '../../kit/navigation/navigation';
import { type GameMapBt, GameMapBtList } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { layoutInUse } from '../../stored_games/layouts';
import {
  type GameMacroConfigure,
  type MappedDevice,
  newGameMacroConfigure,
} from '../../stored_games/rows';
import { SqlDatabaseHelp } from '../../stored_games/sql_database_help';
import { MACRO_TEMPLATE, templateKeys } from '../../stored_games/templates';
import { usableButtons } from '../../stored_games/usable_buttons';
import { S } from '../../text/s';
import { MappingCanvas } from '../canvas/mapping_canvas';
import { MacroInputWidget } from '../keyboard/keyboard_macro_key_input';
import { MacroBar, SaveButton } from './macro_bar';
import styles from './macro_pages.module.css';

interface CreationProps {
  gameId: string;
  deviceType: MappedDevice;
}

/** Where the key for a new macro is chosen. */
export default function DeviceMacroConfigure({ gameId, deviceType }: CreationProps) {
  const close = useClose<'success'>();
  const [{ keys, background }, setOffer] = useState<Offer>({ keys: [], background: '' });
  const [pressed, setPressed] = useState<GameMacroConfigure>();
  useEffect(() => {
    offerFor(gameId, deviceType).then(setOffer, (error) => {
      Log.i('DeviceMacroConfigure', error);
      showErrorToast(S.retry);
    });
  }, [gameId, deviceType]);

  async function startEditMacro(macro: GameMacroConfigure) {
    const { landHeight, landWidth } = InitDBData;
    const given = { ...macro, macroBgPath: background };
    const page = push('deviceMacroConfigureEdit', landHeight, landWidth, gameId, given, deviceType);
    if ((await page) === 'success') close('success');
  }

  const choose = (key: GameMapBt) =>
    void startEditMacro(
      newGameMacroConfigure({
        parentGameId: gameId,
        deviceType,
        btType: key.sBttype ?? '',
        macroBtsId: GameMapBtList.toText([key]),
        macroBgPath: background,
      }),
    );

  if (deviceType === 'gamepad')
    return (
      <main className={styles.page}>
        <MappingCanvas
          background={background}
          buttons={usableButtons(gameId, keys)}
          onTap={choose}
        />
        <MacroBar title={S.createMacroTitle1} />
      </main>
    );
  return (
    <main className={styles.page}>
      <MappingCanvas background={background}>
        <MacroInputWidget gameId={gameId} onMacroKey={setPressed} />
      </MappingCanvas>
      <MacroBar title={S.createMacroTitle1}>
        <SaveButton disabled={!pressed} onTap={() => pressed && void startEditMacro(pressed)} />
      </MacroBar>
    </main>
  );
}

interface Offer {
  keys: GameMapBt[];
  /** That of the layout in use. */
  background: string;
}

async function offerFor(gameId: string, deviceType: MappedDevice): Promise<Offer> {
  const { gameMacroConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const [layout, templates] = await Promise.all([
    layoutInUse(gameId, deviceType),
    gameMacroConfigurePorvider.selectMacroConfigureByName(MACRO_TEMPLATE, deviceType),
  ]);
  const [template] = templates ?? [];
  return {
    // The browser may have cleared the games' file while the app runs.
    keys: template ? GameMapBtList.getMapBtList(template.macroBtsId) : templateKeys(deviceType),
    background: layout?.bgPath ?? '',
  };
}
