import { Plus } from 'lucide-preact';
import { SvgImage } from '../../kit/image_util';
import { Log } from '../../kit/log';
import { push, showSheet } from '../../kit/navigation/navigation';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import type { MappedDevice } from '../../stored_games/rows';
import { S } from '../../text/s';
import { DeviceMacroWidget, type MacroWish } from './device_macro_widget';
import styles from './open_macros.module.css';

const TAG = 'DeviceConfigureWidget';

/** Shows a game's macros, and then the page for what the user wants of them. Ends with that. */
export async function openMacros(gameId: string, deviceType: MappedDevice) {
  const list = <DeviceMacroWidget gameId={gameId} deviceType={deviceType} />;
  const wish = await showSheet<MacroWish>(list).closed;
  if (!wish) return Log.i(TAG, 'callbacks == null');
  const { landHeight: height, landWidth: width } = InitDBData;
  if (wish === 'create') {
    const result = await push('deviceMacroConfigure', height, width, gameId, undefined, deviceType);
    Log.i(TAG, `result create:${result}`);
  } else {
    const result = await push('deviceMacroConfigureEdit', height, width, gameId, wish, deviceType);
    Log.i(TAG, `result edit: ${result}`);
  }
}

const MOST_ICONS = 3;

const gamepadIcons: Record<string, string> = {
  lt_bt: 'LT',
  lb_bt: 'LB',
  left_bt: 'left',
  up_bt: 'top',
  right_bt: 'right',
  down_bt: 'bottom',
  l3: 'L3',
  ext_l: 'EXT_L',
  ext_r: 'EXT_R',
};

interface MacroIconsProps {
  /** Those of all macros that are switched on. */
  taps: GameMapBt[];
}

/** The content of the button that opens the macros: the keys that start one, or a plus. */
export function MacroIcons({ taps }: MacroIconsProps) {
  const pictures = new Map(taps.map(({ sBttype = '', sBg = '' }) => [sBttype, sBg]));
  return (
    <span className={styles.macros}>
      <b>{S.configureMacro}</b>
      {[...pictures].slice(0, MOST_ICONS).map(([key, picture]) => {
        const icon = gamepadIcons[key];
        return icon ? (
          <SvgImage key={key} name={icon} color="#f44336" size={16} />
        ) : (
          <SvgImage key={key} name={picture} size={20} />
        );
      })}
      {pictures.size === 0 && <Plus size={16} />}
    </span>
  );
}
