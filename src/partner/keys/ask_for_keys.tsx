import { useState } from 'preact/hooks';
import { showPopup, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import { CardButtons, DialogCard } from '../kit/dialog_card';
import { KeyGrid, mappableKeys } from './key_grid';
import { isBlocked, tapStepKey } from './key_taps';

interface HeldKeys {
  /** In the order in which they were chosen. */
  keyIds: number[];
}

/** Asks for the keys that a macro's step presses: four at most, perhaps none. */
export const askForKeys = (step: HeldKeys) => showPopup<number[]>(<KeysDialog {...step} />).closed;

const stepKeys = [
  [38, 39, 40, 41],
  [46, 47, 49, 48],
  [34, 35, 36, 37],
  [42, 43, 45, 44],
  [6, 8, 7, 9],
  [16, 17, 18, 19],
  [0, 1, 3, 4],
  [13, 14, 10, 11],
].flat();

function KeysDialog({ keyIds }: HeldKeys) {
  const close = useClose<number[]>();
  const [held, hold] = useState(keyIds);
  return (
    <DialogCard title={S.prismo_newconfig_macro_key}>
      <KeyGrid
        keys={stepKeys}
        isSelected={(key) => held.includes(key)}
        isDisabled={(key) => isBlocked(held, key)}
        onTap={(key) => hold(tapStepKey(held, key))}
      />
      <CardButtons onOk={() => close(held)} />
    </DialogCard>
  );
}

/** Asks for one of these keys. */
const askForKey = (keys: number[], selected: number) =>
  showPopup<number>(<KeyDialog keys={keys} selected={selected} />).closed;

/** Asks for the key that runs a macro: M1 to M4. */
export const askForRunKey = (selected: number) => askForKey([23, 24, 25, 26], selected);

/** Asks for the key that another one acts as. */
export const askForTargetKey = (selected: number) => askForKey(mappableKeys, selected);

function KeyDialog({ keys, selected }: { keys: number[]; selected: number }) {
  const close = useClose<number>();
  return (
    <DialogCard title={S.prismo_newconfig_macro_key}>
      <KeyGrid keys={keys} isSelected={(key) => key === selected} onTap={close} />
    </DialogCard>
  );
}
