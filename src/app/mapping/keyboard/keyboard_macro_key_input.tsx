import { useState } from 'preact/hooks';
import { KeyboardConverter } from '../../keyboard/keyboard_converter';
import { type GameMapBt, GameMapBtList } from '../../stored_games/game_map_bt';
import { type GameMacroConfigure, newGameMacroConfigure } from '../../stored_games/rows';
import { S } from '../../text/s';
import { KeySlot, PressedKey } from './keyboard_input';
import styles from './keyboard_input.module.css';
import { usePressedKeys } from './use_pressed_keys';

interface MacroInputWidgetProps {
  /** The game's package. */
  gameId: string;
  /** Is given a new macro, whose only tap so far stands for the key that will start it. */
  onMacroKey: (macro: GameMacroConfigure) => void;
}

/** Waits for the key that is to start a macro. */
export function MacroInputWidget({ gameId, onMacroKey }: MacroInputWidgetProps) {
  const [pressed, setPressed] = useState<GameMapBt>();
  usePressedKeys((keyCode) => {
    const key = KeyboardConverter.getGameMapBtFrom(keyCode);
    setPressed(key);
    onMacroKey(
      newGameMacroConfigure({
        parentGameId: gameId,
        deviceType: 'keyboard',
        btType: key.sBttype ?? '',
        macroBtsId: GameMapBtList.toText([key]),
        macroBgPath: 'images/gamebg.png',
      }),
    );
  });
  return (
    <div className={styles.macro}>
      {pressed ? <PressedKey button={pressed} /> : <KeySlot />}
      <p>{S.keyboardInputMacroKeyTitle}</p>
      <p className={styles.suggestions}>
        {S.recommendUse}
        {['G1', 'G2', 'G3', 'G4'].map((name) => (
          <b key={name}>{name}</b>
        ))}
      </p>
    </div>
  );
}
