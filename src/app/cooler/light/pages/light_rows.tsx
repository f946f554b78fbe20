import { ChevronRight } from 'lucide-preact';
import { CheckImageButton } from '../../../kit/buttons/check_image_button';
import { SingleChoiceDialog } from '../../../kit/dialogs/single_choice_dialog';
import { SvgImage } from '../../../kit/image_util';
import { Slider } from '../../../kit/sliders/slider';
import { type MessageKey, S } from '../../../text/s';
import { coolerModel } from '../../cooler_model';
import { type LightEffectRow, type LightEffectSpeedMode, nameOf } from '../fan_light_effects';
import styles from './light_rows.module.css';

interface SwitchRowProps {
  title: string;
  description?: string;
  isOn: boolean;
  onChanged: (isOn: boolean) => void;
}

export const SwitchRow = ({ title, description, isOn, onChanged }: SwitchRowProps) => (
  <div className={styles.row}>
    <h2>
      {title}
      {description && <small>{description}</small>}
    </h2>
    <CheckImageButton
      label={title}
      width={50}
      isCheck={isOn}
      onImage={<SvgImage name="switch_on" />}
      offImage={<SvgImage name="switch_off" />}
      onChanged={onChanged}
    />
  </div>
);

interface ChoiceRowProps {
  title: MessageKey;
  /** The current one of the items, or a text that is none of them. */
  value: string;
  items: () => string[];
  /** Of the list. */
  height?: number;
  onChosen: (index: number) => void;
}

/** A setting with its current value, which opens the list of all values. */
export function ChoiceRow({ title, value, items, height, onChosen }: ChoiceRowProps) {
  const choose = async () => {
    const selected = items().indexOf(value);
    const chosen = await SingleChoiceDialog.showDialog(title, selected, items, { height });
    // The cooler may have gone while the list was open.
    if (chosen !== undefined && coolerModel().isConnected) onChosen(chosen);
  };
  return (
    <button type="button" className={styles.row} disabled={!items().length} onClick={choose}>
      <strong>{S[title]}</strong>
      <span>{value}</span>
      <ChevronRight size={14} color="#0000007f" />
    </button>
  );
}

interface EffectRowProps {
  /** By their codes. */
  effects: Record<number, LightEffectRow>;
  value: string;
  onChosen: (code: number) => void;
}

export function EffectRow({ effects, value, onChosen }: EffectRowProps) {
  const rows = Object.entries(effects);
  return (
    <ChoiceRow
      title="coolerLightEffectMode"
      value={value}
      items={() => rows.map(([, row]) => nameOf(row))}
      height={640}
      onChosen={(index) => onChosen(Number(rows[index]?.[0]))}
    />
  );
}

/** From the slider's left end to its right one. */
const speeds: LightEffectSpeedMode[] = ['low', 'normal', 'fast'];

interface SpeedRowProps {
  speed: LightEffectSpeedMode;
  /** Runs with every change, also during a drag. */
  onChanged: (speed: LightEffectSpeedMode) => void;
  /** Runs once when the thumb is let go. */
  onChangeEnd: (speed: LightEffectSpeedMode) => void;
}

export const SpeedRow = ({ speed, onChanged, onChangeEnd }: SpeedRowProps) => (
  <div className={styles.speed}>
    <h2>{S.coolerLightEffectSpeed}</h2>
    <div>
      <span>{S.lightEffectSpeedSlow}</span>
      <Slider
        label={S.coolerLightEffectSpeed}
        min={0}
        max={speeds.length - 1}
        value={Math.max(0, speeds.indexOf(speed))}
        onChanged={(position) => onChanged(speeds[position] ?? 'low')}
        onChangeEnd={(position) => onChangeEnd(speeds[position] ?? 'low')}
      />
      <span>{S.lightEffectSpeedFast}</span>
    </div>
  </div>
);
