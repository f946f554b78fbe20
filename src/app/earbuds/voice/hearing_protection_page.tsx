import { VolumeCard } from '../advanced/volume_card';
import { EarbudPage } from '../earbud_page';
import type { PeripheralState } from '../peripheral_state';

interface HearingProtectionPageProps {
  title: string;
  /** The loudest volume. */
  max: number;
  model: {
    state: PeripheralState;
    deviceBean: { voiceVolume: number };
    changeVoiceVolume(volume: number, onAnswer: () => void): void;
  };
}

/** How loud the prompts may be. */
export const HearingProtectionPage = ({ title, max, model }: HearingProtectionPageProps) => (
  <EarbudPage title={title} state={model.state}>
    {model.state === 'CONNECTED' && (
      <VolumeCard
        value={model.deviceBean.voiceVolume}
        min={0}
        max={max}
        color="#181818"
        changeVolume={model.changeVoiceVolume}
      />
    )}
  </EarbudPage>
);
