import type { ComponentChildren } from 'preact';
import { S } from '../../text/s';
import styles from './color_setting.module.css';

interface ColorSettingProps {
  /** Under the title. */
  hint?: string;
  /** What the colours are chosen with. */
  children: ComponentChildren;
}

/** The colours of a light, which follows every change. */
export const ColorSetting = ({ hint, children }: ColorSettingProps) => (
  <div className={styles.colors}>
    <h2>{S.coolerLightEffectColorPick}</h2>
    {hint && <p>{hint}</p>}
    {children}
    <p>{S.coolerLightEffectColorPickDesc2}</p>
  </div>
);
