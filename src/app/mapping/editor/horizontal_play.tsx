import { X } from 'lucide-preact';
import { useState } from 'preact/hooks';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { SwitchRow } from '../../kit/lists/value_rows';
import { useClose } from '../../kit/navigation/navigation';
import { SpUtil } from '../../kit/sp_util';
import { horizontalKey } from '../../stored_games/sp_key';
import { S } from '../../text/s';
import styles from './horizontal_play.module.css';

/** Lets a game be played with the gamepad held horizontally, which gives it two more keys. */
export function HorizontalPlayWidget({ gameId }: { gameId: string }) {
  const spKey = horizontalKey(gameId);
  const [isOn, setOn] = useState(() => SpUtil.getBool(spKey));
  const close = useClose();
  function change(isOn: boolean) {
    void SpUtil.putBool(spKey, isOn);
    void gamepadModel().writeGamePadDirection(Number(isOn));
    setOn(isOn);
  }
  return (
    <section className={styles.panel}>
      <header>
        <h2>{S.gamepadHorizontalPlay}</h2>
        <button type="button" aria-label={S.buttonCancel} onClick={() => close()}>
          <X size={20} />
        </button>
      </header>
      <SwitchRow
        title={S.gamepadHorizontalPlayOn}
        description={S.gamepadHorizontalPlayDes}
        isOn={isOn}
        onChanged={change}
      />
      <p>{S.horizontalDsc}</p>
    </section>
  );
}
