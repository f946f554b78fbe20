import type { ComponentChildren } from 'preact';
import { S } from '../../text/s';
import { BatteryWidgetIcon } from '../buttons/battery_widget_icon';
import { ImageUtil, SvgImage } from '../image_util';
import styles from './cards.module.css';

interface DeviceCardProps {
  height: number;
  picture: string;
  kind: string;
  name: string;
  battery?: number;
  /** Under the picture. */
  light?: ComponentChildren;
  /** Under the name. */
  children?: ComponentChildren;
  onTap: () => void;
}

/** An accessory with its picture, its name and what can be seen and changed at a glance. */
export function DeviceCard(props: DeviceCardProps) {
  const { height, picture, kind, name, battery, light, children, onTap } = props;
  return (
    <article className={styles.deviceCard} style={{ height: `calc(${height} * var(--w))` }}>
      <div className={styles.picture}>
        <img src={ImageUtil.loadPng(picture)} alt="" />
        {light}
      </div>
      <div className={styles.details}>
        <div className={styles.kind}>
          {kind}
          {battery !== undefined && <BatteryWidgetIcon level={battery} />}
        </div>
        <button type="button" className={styles.open} onClick={onTap}>
          <span>{name}</span>
          <SvgImage name="device_manager_enter" />
        </button>
        {children}
      </div>
    </article>
  );
}

export interface DeviceModeBean {
  modeName: string;
  modeIcon: string;
}

interface ModeTilesProps {
  /** A missing mode has no tile but keeps its index. */
  modes: (DeviceModeBean | undefined)[];
  selected: number;
  disable?: boolean;
  onTap: (index: number) => void;
}

export const ModeTiles = ({ modes, selected, disable, onTap }: ModeTilesProps) => (
  <div className={styles.modes}>
    {modes.map(
      (mode, index) =>
        mode && (
          <button
            key={mode.modeIcon}
            type="button"
            aria-pressed={index === selected}
            disabled={disable}
            onClick={() => onTap(index)}
          >
            <SvgImage name={mode.modeIcon} size="calc(28 * var(--w))" color="currentColor" />
            {mode.modeName}
          </button>
        ),
    )}
  </div>
);

export const LightToggle = ({ on, onTap }: { on: boolean; onTap: () => void }) => (
  <button
    type="button"
    className={styles.light}
    aria-label={S.keyboardLightEffectTitle}
    aria-pressed={on}
    onClick={onTap}
  >
    <img src={ImageUtil.loadPng(on ? 'tws_ek41_light_on' : 'tws_ek41_light_off')} alt="" />
  </button>
);
