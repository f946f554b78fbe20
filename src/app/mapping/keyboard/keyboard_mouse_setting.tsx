import { SliderWidget } from '../../kit/sliders/slider_widget';
import { S } from '../../text/s';
import styles from './keyboard_input.module.css';

interface KeyboardMouseSettingProps {
  directionValue: number;
  viewAngleValue: number;
  onDirectionChanged: (value: number) => void;
  onViewAngleChanged: (value: number) => void;
}

/** How much the stick and the mouse of a layout move. */
export const KeyboardMouseSetting = (props: KeyboardMouseSettingProps) => (
  <section className={styles.mouse}>
    <h2>{S.mouseSetting}</h2>
    <Sensitivity
      label={S.directionalSensitivity}
      value={props.directionValue}
      onChanged={props.onDirectionChanged}
    />
    <Sensitivity
      label={S.viewingAngleSensitivity}
      value={props.viewAngleValue}
      onChanged={props.onViewAngleChanged}
    />
  </section>
);

interface SensitivityProps {
  label: string;
  value: number;
  onChanged: (value: number) => void;
}

const Sensitivity = (props: SensitivityProps) => (
  <div>
    <strong>{props.label}</strong>
    <SliderWidget min={10} max={50} {...props} />
  </div>
);
