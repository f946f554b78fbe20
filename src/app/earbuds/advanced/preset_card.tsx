import { S } from '../../text/s';
import { ChoiceCard } from '../choice_card';
import type { ChoiceRowProps } from '../choice_row';
import type { PeripheralState } from '../peripheral_state';

interface PresetCardProps extends Omit<ChoiceRowProps, 'title' | 'value' | 'disable'> {
  state: PeripheralState;
  /** Of earbuds that play only music with the equaliser: 0 music, 1 games, -1 unknown. */
  playMode?: number;
}

/** Those that several families know, in the order of their codes. */
export const commonPresets = () => [
  S.headsetEqDefaultMode,
  S.headsetEqRock,
  S.ek_40_eq_popup,
  S.headsetEqClassical,
  S.headsetEqJazz,
];

/** The preset of the equaliser. */
export function PresetCard({ state, playMode = 0, ...menu }: PresetCardProps) {
  const isFlat = playMode !== 0;
  return (
    <ChoiceCard
      title={S.ek_40_eq_setting}
      value={isFlat ? S.headsetEqDefaultMode : undefined}
      disable={state !== 'CONNECTED' || isFlat}
      {...menu}
    />
  );
}
