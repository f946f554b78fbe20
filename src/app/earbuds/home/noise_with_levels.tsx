import { S } from '../../text/s';
import type { PeripheralState } from '../peripheral_state';
import { LevelChip } from './level_chip';
import { NoiseSwitch } from './noise_switch';

interface NoiseWithLevelsProps {
  state: PeripheralState;
  model: {
    readonly deviceBean: { processLevel: number };
    readonly earphoneMode: number;
    setEarphoneMode(mode: number, level: number): void;
  };
  /** What the earbuds call noise reduction, normal and transparent. */
  codes: readonly [reduction: number, normal: number, transparent: number];
  /** The names of the levels by their codes. */
  levels: () => string[];
  /** The codes from the top of the menu to its foot. */
  menu: number[];
}

/** The control of the noise for earbuds that are told mode and level together. */
export function NoiseWithLevels({ state, model, codes, levels, menu }: NoiseWithLevelsProps) {
  const { deviceBean, earphoneMode } = model;
  const { processLevel } = deviceBean;
  const [reduction] = codes;
  return (
    <>
      <LevelChip
        label={levels()[processLevel] ?? S.ek_40_reduce_noise_leve_5}
        items={() => menu.map((code) => levels()[code] ?? '')}
        selected={menu.indexOf(processLevel)}
        mark="dark"
        isShown={state !== 'CONNECTED' || earphoneMode === reduction}
        disable={state !== 'CONNECTED'}
        onChanged={(index) => model.setEarphoneMode(reduction, menu[index] ?? 0)}
      />
      <NoiseSwitch
        state={state}
        codes={codes}
        mode={earphoneMode}
        disable={earphoneMode === -1 || processLevel === -1}
        pause={1500}
        onChanged={(mode) => model.setEarphoneMode(mode, mode === reduction ? processLevel : 0)}
      />
    </>
  );
}
