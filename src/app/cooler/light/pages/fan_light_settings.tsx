import type { ReactNode } from 'react';
import type { Color } from '../../../kit/colors/color';
import { S } from '../../../text/s';
import type { LightEffectColorCountMode, LightEffectSpeedMode } from '../fan_light_effects';
import type { FanLightParamBean } from '../fan_light_param_bean';
import { ColorSection } from './color_section';
import styles from './light_page.module.css';
import { ChoiceRow, EffectRow, SpeedRow } from './light_rows';

const BOUNCE = 12;

const schemeNames: Record<LightEffectColorCountMode, () => string> = {
  def: () => S.cooler_light_setting_mode1,
  one: () => S.cooler_light_setting_mode2,
  two: () => S.cooler_light_setting_mode3,
  three: () => S.cooler_light_setting_mode4,
};

interface FanLightSettingsProps {
  bean: FanLightParamBean;
  /** With a new one the first colour is selected again. */
  colorKey: number;
  /** Stands above the slider of the speed. */
  fixedSpeed?: ReactNode;
  /** Hides that slider. */
  isSpeedFixed?: boolean;
  onEffect: (code: number) => void;
  onScheme: (mode: LightEffectColorCountMode) => void;
  /** Runs during a drag. */
  onSpeedMove: (speed: LightEffectSpeedMode) => void;
  onSpeed: (speed: LightEffectSpeedMode) => void;
  onColor: (index: number, color: Color) => void;
  /** Further rows. */
  children?: ReactNode;
}

/** What can be set of a fan's light. Its effects differ in speeds and colours. */
export function FanLightSettings({
  bean,
  colorKey,
  fixedSpeed,
  isSpeedFixed,
  children,
  ...actions
}: FanLightSettingsProps) {
  const { lightEffect, colorCountMode } = bean;
  const schemes = bean.getColorCountListWithMode();
  const hasSpeeds =
    bean.getSpeedListWithMode(lightEffect).length > 1 &&
    // In its own colours the cooler bounces at one speed only.
    (lightEffect !== BOUNCE || colorCountMode === 'one');
  return (
    <section className={styles.card}>
      <EffectRow
        effects={bean.effects}
        value={bean.getLightColorModeName()}
        onChosen={actions.onEffect}
      />
      <ChoiceRow
        title={S.coolerLightEffectColorMode}
        value={schemeNames[colorCountMode]()}
        items={schemes.map((mode) => schemeNames[mode]())}
        onChosen={(index) => actions.onScheme(schemes[index] ?? colorCountMode)}
      />
      {fixedSpeed}
      {hasSpeeds && !isSpeedFixed && (
        <SpeedRow
          speed={bean.getSpeedMode()}
          onChanged={actions.onSpeedMove}
          onChangeEnd={actions.onSpeed}
        />
      )}
      {colorCountMode !== 'def' && (
        <ColorSection key={colorKey} colors={bean.colorList} onChanged={actions.onColor} />
      )}
      {children}
    </section>
  );
}
