/*
 * Draws the settings of a fan's light from its bean and reports the choices to the page, which
 * decides how they are applied. Two edits do not take that way: a drag of the speed slider writes
 * to the bean and redraws, and a new colour is written into the bean's list before the light is
 * told. The bean's table of effects decides which schemes and speeds can be chosen.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { ChoiceRow, SwitchRow } from '../../../kit/lists/value_rows';
import { S } from '../../../text/s';
import { linkOf } from '../../cooler_link';
import { coolerModel } from '../../cooler_model';
import type { LightEffectColorCountMode, LightEffectSpeedMode } from '../fan_light_effects';
import type { FanLightParamBean } from '../fan_light_param_bean';
import { ColorSection } from './color_section';
import styles from './light_page.module.css';
import { EffectRow, SpeedRow } from './light_rows';

/**
 * `FanLightParamBean.command` tests for the same code and forces the speed 1500 in the `def`
 * colours, so the two must agree.
 */
const BOUNCE = 12;

/**
 * Functions, so that each text is looked up when it is drawn and not once at loading.
 */
const schemeNames: Record<LightEffectColorCountMode, () => string> = {
  def: () => S.cooler_light_setting_mode1,
  one: () => S.cooler_light_setting_mode2,
  two: () => S.cooler_light_setting_mode3,
  three: () => S.cooler_light_setting_mode4,
};

interface FanLightSettingsProps {
  bean: FanLightParamBean;
  /** Stands above the slider of the speed. */
  fixedSpeed?: ComponentChildren;
  /** Hides that slider. */
  isSpeedFixed?: boolean;
  onSwitch: (isOn: boolean) => void;
  onEffect: (code: number) => void;
  onScheme: (mode: LightEffectColorCountMode) => void;
  onSpeed: (speed: LightEffectSpeedMode) => void;
  /** Further rows. */
  children?: ComponentChildren;
}

/** A fan's light: its switch and, while it is on, what can be set. Effects differ in speeds and colours. */
export function FanLightSettings({
  bean,
  fixedSpeed,
  isSpeedFixed,
  children,
  ...actions
}: FanLightSettingsProps) {
  // This does not subscribe to the model. The pages do, and their redraws reach this component.
  const model = coolerModel();
  const { lightEffect, colorCountMode } = bean;
  const schemes = bean.getColorCountListWithMode();
  // A slider needs at least two speeds to choose from.
  const hasSpeeds =
    bean.getSpeedListWithMode(lightEffect).length > 1 &&
    // In its own colours the cooler bounces at one speed only.
    (lightEffect !== BOUNCE || colorCountMode === 'one');

  // New colours begin with the first one selected.
  const [choices, setChoices] = useState(0);
  // The count is the key of `ColorSection`. A new key mounts the section afresh, which drops its
  // selection and the state of its wheel. Choosing the current effect or scheme again does so too.
  const choose = (act: () => void) => {
    setChoices(choices + 1);
    act();
  };
  return (
    <>
      <section className={styles.card}>
        <SwitchRow
          title={S.cooler_light}
          description={S.cooler_light_des}
          isOn={linkOf(model).light.isOn}
          onChanged={actions.onSwitch}
        />
      </section>
      {bean.lightState && (
        <section className={styles.card}>
          <EffectRow
            effects={bean.effects}
            effect={lightEffect}
            value={bean.getLightColorModeName()}
            onChosen={(code) => choose(() => actions.onEffect(code))}
          />
          <ChoiceRow
            title="coolerLightEffectColorMode"
            items={() => schemes.map((mode) => schemeNames[mode]())}
            selected={schemes.indexOf(colorCountMode)}
            value={schemeNames[colorCountMode]()}
            onChosen={(index) => choose(() => actions.onScheme(schemes[index] ?? colorCountMode))}
          />
          {fixedSpeed}
          {hasSpeeds && !isSpeedFixed && (
            <SpeedRow
              speed={bean.getSpeedMode()}
              onChanged={(speed) => {
                // Shows the step under the thumb at once; `onSpeed` follows when the thumb is let
                // go.
                bean.setSpeedMode(speed);
                model.notifyListeners();
              }}
              onChangeEnd={actions.onSpeed}
            />
          )}
          {colorCountMode !== 'def' && (
            <ColorSection
              key={choices}
              colors={bean.colorList}
              onChanged={(index, color) => {
                // Changes the bean's own list, which `setColors` copied from the defaults, so
                // those stay intact. An edit in place notifies nobody, hence the call that
                // follows.
                bean.colorList[index] = color;
                linkOf(model).light.changed();
              }}
            />
          )}
          {children}
        </section>
      )}
    </>
  );
}
