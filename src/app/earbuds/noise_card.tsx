import type { ComponentChildren } from 'preact';
import { system } from '../../plugins/phone/system';
import { DeviceCard, ModeTiles } from '../kit/accessory/device_card';
import { push } from '../kit/navigation/navigation';
import { S } from '../text/s';
import type { EarbudFamily } from './earbud_families';
import { noiseControlModes } from './noise_control_modes';

interface NoiseCardProps {
  family: EarbudFamily & { noiseModes: readonly number[] };
  model: { readonly earphoneMode: number; setEarphoneMode(mode: number): unknown };
  picture: string;
  /** The earbuds have told how they treat noise, so that this can be changed. */
  isKnown?: boolean;
  /** Under the picture. */
  light?: ComponentChildren;
}

/** The card of earbuds on which the noise around is controlled. */
export function NoiseCard(props: NoiseCardProps) {
  const { family, model, picture, isKnown = true, light } = props;
  const { name, home, noiseModes } = family;
  const changeMode = (index: number) => {
    const mode = noiseModes[index];
    if (mode === undefined || mode === model.earphoneMode) return;
    model.setEarphoneMode(mode);
    void system.mediumImpact();
  };
  return (
    <DeviceCard
      height={204}
      picture={picture}
      kind={S.headsetTitle}
      name={name}
      light={light}
      onTap={() => void push(home)}
    >
      <ModeTiles
        modes={noiseControlModes()}
        selected={noiseModes.indexOf(model.earphoneMode)}
        disable={!isKnown}
        onTap={changeMode}
      />
    </DeviceCard>
  );
}
