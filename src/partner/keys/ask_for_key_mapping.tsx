import { useState } from 'preact/hooks';
import { TabStrip } from '../../app/kit/lists/tab_strip';
import { showPopup, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { CardButtons, DialogCard } from '../kit/dialog_card';
import { keyBoardKeyName } from '../pad/definitions';
import { gamePadKeyList, type KeyRemapT, keyboardKeyList } from '../record/key_remap_t';
import { KeyGrid, mappableKeys } from './key_grid';
import { isBlocked, tapKeyboardKey, tapPadKey } from './key_taps';
import styles from './keys.module.css';

interface KeyMapping {
  entry: KeyRemapT;
  keyId: number;
}

/** Asks which keys of the pad, or of a keyboard, a key stands for. */
export const askForKeyMapping = (entry: KeyRemapT, keyId: number) =>
  showPopup<KeyRemapT>(<MappingDialog entry={entry} keyId={keyId} />).closed;

const countedFrom = (first: number, length: number) =>
  Array.from({ length }, (_, index) => first + index);

const keyboardKeys = [
  ...countedFrom(30, 10),
  ...countedFrom(4, 26),
  ...[41, 43, 44, 70],
  ...[40, 80, 79, 82, 81],
  ...[53, 100, 101, 103, 107],
];

function MappingDialog({ entry, keyId }: KeyMapping) {
  const close = useClose<KeyRemapT>();
  const [mapping, map] = useState(entry);
  const [page, turnTo] = useState(entry.mapType === 2 ? 1 : 0);
  const padKeys = mapping.mapType ? gamePadKeyList(mapping) : [keyId];
  return (
    <DialogCard>
      <div className={styles.pages}>
        <TabStrip labels={[S.game_pad_key, S.keyboard_key]} current={page} onSelect={turnTo} />
      </div>
      {page === 0 ? (
        <KeyGrid
          look="tile"
          keys={mappableKeys}
          isSelected={(key) => padKeys.includes(key)}
          isDisabled={(key) => isBlocked(gamePadKeyList(mapping), key)}
          onTap={(key) => map(tapPadKey(mapping, key, keyId))}
        />
      ) : (
        <KeyGrid
          look="tile"
          columns={5}
          keys={keyboardKeys}
          draw={keyBoardKeyName}
          isSelected={(code) => keyboardKeyList(mapping).includes(code)}
          onTap={(code) => map(tapKeyboardKey(mapping, code))}
        />
      )}
      <CardButtons onOk={() => close(mapping)} />
    </DialogCard>
  );
}
