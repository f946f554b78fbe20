import { RotateCcw } from 'lucide-preact';
import { S } from '../../../app/text/partner_s';
import { askForKeyMapping } from '../../keys/ask_for_key_mapping';
import { askForTargetKey } from '../../keys/ask_for_keys';
import { PadKey, spokenName } from '../../keys/pad_key';
import { ConfigBackground } from '../../kit/pad_page';
import { ThemeCheckBox } from '../../kit/theme_switch';
import { keyBoardKeyName } from '../../pad/definitions';
import {
  gamePadKeyList,
  type KeyRemapT,
  keyboardKeyList,
  toEntry,
  unmapped,
} from '../../record/key_remap_t';
import type { ConfigTabProps } from '../configs_config_widget';
import styles from './key_map_tab.module.css';

/** From M1 to Start. */
const keyIds = [23, 24, 25, 26, 0, 1, 3, 4, 16, 17, 18, 19, 6, 8, 7, 9, 13, 14, 10, 11];
/** Select and Start, which don't repeat while they are held. */
const single = [10, 11];

/** What each of the pad's keys does. In the short form of a configuration, a key stands for one other. */
export default function KeyMapTab({ set, onChange }: ConfigTabProps) {
  const change = () => onChange({ isDone: true });
  const targetOf = (keyId: number) => set.map[keyId] ?? keyId;
  const entryOf = (keyId: number) => set.mapKeys[keyId] ?? toEntry(targetOf(keyId), keyId);
  const isShort = set.map.length > 0;

  const choose = async (keyId: number) => {
    if (isShort) {
      const target = await askForTargetKey(targetOf(keyId));
      if (target === undefined) return;
      set.map[keyId] = target;
    } else {
      const entry = await askForKeyMapping(entryOf(keyId), keyId);
      if (!entry) return;
      set.mapKeys[keyId] = entry;
    }
    change();
  };

  const reset = () => {
    for (const keyId of keyIds)
      if (isShort) set.map[keyId] = keyId;
      else set.mapKeys[keyId] = unmapped;
    change();
  };

  const toggleTurbo = (keyId: number) => {
    set.pa.turboKey ^= 1 << keyId;
    change();
  };

  return (
    <ConfigBackground>
      <header className={styles.head}>
        <h2>{S.key_mapping}</h2>
        <button type="button" aria-label={S.reset} onClick={reset}>
          <RotateCcw size={20} />
        </button>
      </header>
      {keyIds.map((keyId) => (
        <div key={keyId} className={styles.row}>
          <button type="button" onClick={() => void choose(keyId)}>
            <b>
              <PadKey id={keyId} />
            </b>
            <small>{S.prismo_newconfig_key_mapping}</small>
            <Mapping entry={entryOf(keyId)} keyId={keyId} />
          </button>
          {!single.includes(targetOf(keyId)) && (
            <ThemeCheckBox
              title={S.prismo_newconfig_key_turbo}
              label={`${spokenName(keyId)}: ${S.prismo_newconfig_key_turbo}`}
              value={Boolean((set.pa.turboKey >> keyId) & 1)}
              onChanged={() => toggleTurbo(keyId)}
            />
          )}
        </div>
      ))}
    </ConfigBackground>
  );
}

/** What a key does: its own function stands back. */
function Mapping({ entry, keyId }: { entry: KeyRemapT; keyId: number }) {
  const padKeys = entry.mapType ? gamePadKeyList(entry) : [keyId];
  return (
    <span className={styles.mapping}>
      {padKeys.map((id) => (
        <span key={id} data-own={id === keyId}>
          <PadKey id={id} />
        </span>
      ))}
      {keyboardKeyList(entry).map((code) => (
        <span key={code}>{keyBoardKeyName(code)}</span>
      ))}
    </span>
  );
}
