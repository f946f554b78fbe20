import { S } from '../../text/s';
import { ChoiceCard } from '../choice_card';
import type { PeripheralState } from '../peripheral_state';

interface LanguageCardProps {
  /** By their codes. */
  languages: () => string[];
  model: {
    state: PeripheralState;
    deviceBean: { voiceMode: number };
    changeVoiceMode(voiceMode: number): void;
  };
}

/** The language of the prompts. */
export const LanguageCard = ({ languages, model }: LanguageCardProps) => (
  <ChoiceCard
    title={S.hint_sound}
    width={200}
    items={languages}
    selected={model.deviceBean.voiceMode}
    value={model.deviceBean.voiceMode < 0 ? '-' : undefined}
    disable={model.state !== 'CONNECTED'}
    onChanged={(language) => model.changeVoiceMode(language)}
  />
);
