import { ChevronRight } from 'lucide-preact';
import { type MessageKey, S } from '../../text/s';
import { CheckImageButton } from '../buttons/check_image_button';
import { SingleChoiceDialog } from '../dialogs/single_choice_dialog';
import { SvgImage } from '../image_util';
import styles from './value_rows.module.css';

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
  description?: string;
  /** Without any, the row only shows its value. */
  items: () => string[];
  /** The place of the current one among the items. */
  selected?: number;
  /** What the row shows when it is none of them. */
  value?: string;
  /** Of the list. */
  height?: number;
  onChosen: (index: number) => void;
}

/** A setting with its current value, which opens the list of all values. */
export function ChoiceRow(props: ChoiceRowProps) {
  const { title, description, items, selected = -1, value, height, onChosen } = props;
  const choose = async () => {
    const chosen = await SingleChoiceDialog.showDialog(title, selected, items, { height });
    if (chosen !== undefined) onChosen(chosen);
  };
  return (
    <button type="button" className={styles.row} disabled={!items().length} onClick={choose}>
      <strong>
        {S[title]}
        {description && <small>{description}</small>}
      </strong>
      <span>{items()[selected] ?? value}</span>
      <ChevronRight size={14} color="#0000007f" />
    </button>
  );
}
