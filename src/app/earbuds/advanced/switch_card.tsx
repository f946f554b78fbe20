import { system } from '../../../plugins/phone/system';
import { CheckImageButton } from '../../kit/buttons/check_image_button';
import { SvgImage } from '../../kit/image_util';
import styles from './switch_card.module.css';

interface SwitchCardProps {
  title: string;
  description?: string;
  isOn: boolean;
  disable: boolean;
  onChanged: (isOn: boolean) => void;
}

/** A function of the earbuds that is on or off, if need be with what it is good for. */
export function SwitchCard({ title, description, isOn, disable, onChanged }: SwitchCardProps) {
  const change = (isOn: boolean) => {
    onChanged(isOn);
    void system.mediumImpact();
  };
  return (
    <section className={styles.card}>
      <div>
        <h2>{title}</h2>
        {description && <p>{description}</p>}
      </div>
      <CheckImageButton
        label={title}
        width={50}
        isCheck={isOn}
        disable={disable}
        onImage={<SvgImage name="switch_on" />}
        offImage={<SvgImage name="switch_off" />}
        onChanged={change}
      />
    </section>
  );
}
