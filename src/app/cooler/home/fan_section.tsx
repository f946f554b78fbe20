import { SegmentedSwitch } from '../../kit/buttons/segmented_switch';
import { S } from '../../text/s';
import { chosenFan } from '../cooler_fan_modes';
import type { CoolerModel } from '../cooler_model';
import { SMART } from '../cooler_types';
import styles from './fan_section.module.css';
import { FanSlider } from './fan_slider';

/** Stands there while no choice is marked. */
const OTHER_DESCRIPTION = 'cooler_fan_mode_des3';

/** How the cooler blows, and the choice of it. Nothing is marked while the cooler is away. */
export function FanSection({ model }: { model: CoolerModel }) {
  const { fan } = model.coolerType;
  const { fanMode } = model.coolerDeviceBean;
  const chosen = chosenFan(fan, fanMode);
  const change = (mode: number) => model.setFanMode(mode);
  return (
    <div className={styles.fan}>
      {fan.look === 'bar' && (
        <div className={styles.descriptions}>
          {fan.choices.map(({ mode, description }) => (
            <p
              key={mode}
              hidden={chosen ? mode !== chosen.mode : description !== OTHER_DESCRIPTION}
            >
              {S[description]}
            </p>
          ))}
        </div>
      )}
      {fan.look === 'slider' &&
        (fanMode === SMART && model.isConnected ? (
          <p className={styles.line}>{S.cooler_name_v3_pro_manual_des}</p>
        ) : (
          <FanSlider fanMode={fanMode} onChanged={change} />
        ))}
      <SegmentedSwitch
        className={fan.look === 'buttons' ? styles.buttons : undefined}
        segments={fan.choices
          .filter(({ isAi }) => !isAi || model.isAiCooler)
          .map(({ mode, label, icon }) => ({ value: mode, label: S[label], icon }))}
        value={model.isConnected ? chosen?.mode : undefined}
        disable={!model.isConnected}
        onChanged={change}
      />
    </div>
  );
}
