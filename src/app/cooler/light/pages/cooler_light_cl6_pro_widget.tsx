/*
 * Edits two lights in one bean, the fan's and the tail flame. Nearly every choice goes through
 * `change`, which writes to the bean and then tells the light. The exception is a speed slider
 * during a drag, which only has the screen redrawn. The tail flame's rows appear for effects below
 * 13, and its settings only while it is switched on.
 */
import { useModel } from '../../../kit/change_notifier';
import { SwitchRow } from '../../../kit/lists/value_rows';
import { S } from '../../../text/s';
import { linkOf } from '../../cooler_link';
import { coolerModel } from '../../cooler_model';
import { LIGHT_BLUE, OFF } from '../fan_light_effects';
import { ColorSection } from './color_section';
import { FanLightSettings } from './fan_light_settings';
import { LightPage } from './light_page';
import styles from './light_page.module.css';
import { EffectRow, SpeedRow } from './light_rows';
import { OnlyLightRow } from './only_light_row';

/** The effect of a light that has just been switched on. */
const FIRST_EFFECT = 2;
/** The one effect that also runs at a speed of the cooler's own, which is 0. */
const CURVATURE = 13;
/**
 * Must not be 0, which would mean the cooler's own speed again.
 */
const CURVATURE_SPEED = 700;

/** The two lights of the Chillvane 4Pro: the fan's and the tail flame. */
export default function CoolerLightCL6ProWidget() {
  const model = useModel(coolerModel());
  const { light } = linkOf(model);
  const bean = light.cl6ProLightEffectParamBean;

  // With the later effects there is no tail flame to set.
  const hasTailFlame = bean.lightEffect < CURVATURE;

  // The edit comes first, so that the bean holds the new values when `changed` runs.
  const change = (edit: () => void) => {
    edit();
    light.changed();
  };
  return (
    <LightPage name="coolerLightPageCL6Pro">
      <FanLightSettings
        bean={bean}
        fixedSpeed={
          bean.lightEffect === CURVATURE && (
            <SwitchRow
              title={S.defaultSpeed}
              isOn={bean.speed === 0}
              onChanged={(isOn) =>
                change(() => {
                  // A speed of 0 turns this switch on and hides the slider; 700 turns it off and
                  // lets the slider return.
                  bean.speed = isOn ? 0 : CURVATURE_SPEED;
                })
              }
            />
          )
        }
        isSpeedFixed={bean.speed === 0}
        onSwitch={(isOn) =>
          change(() => {
            bean.lightState = isOn;
            // In `FanLightParamBean`, OFF stores just the code and keeps speed and colours, while
            // effect 2 also loads its default speed and the colours of its first scheme.
            // `lightState` is not set there, hence the line before.
            bean.setColorEffectMode(isOn ? FIRST_EFFECT : OFF);
          })
        }
        onEffect={(code) => change(() => bean.setColorEffectMode(code))}
        onScheme={(mode) => change(() => bean.setColorCountMode(mode))}
        onSpeed={(speed) => change(() => bean.setSpeedMode(speed))}
      />
      {hasTailFlame && (
        <section className={styles.card}>
          <SwitchRow
            title={S.Tail_flame_light_effect}
            description={S.cooler_light_des}
            isOn={bean.outSideLightState}
            onChanged={(isOn) =>
              change(() => {
                bean.outSideLightState = isOn;
                bean.setOutSideColorEffectMode(isOn ? FIRST_EFFECT : OFF);
                // Every turn of the switch, on or off, brings this colour back, so one picked
                // earlier is lost.
                bean.outSideColor = LIGHT_BLUE;
              })
            }
          />
        </section>
      )}
      {hasTailFlame && bean.outSideLightState && (
        <section className={styles.card}>
          <EffectRow
            effects={bean.outSideEffects}
            effect={bean.outSideLightEffect}
            value={bean.getOutLightColorModeName()}
            onChosen={(code) => change(() => bean.setOutSideColorEffectMode(code))}
          />
          {bean.getOutSideSpeedListWithMode(bean.outSideLightEffect).length > 0 && (
            <SpeedRow
              speed={bean.getOutSideSpeedMode()}
              onChanged={(speed) => {
                // During a drag the bean and the screen follow the thumb. `light.changed()` waits
                // for `onChangeEnd`, when the thumb is let go.
                bean.setOutSideSpeedMode(speed);
                model.notifyListeners();
              }}
              onChangeEnd={(speed) => change(() => bean.setOutSideSpeedMode(speed))}
            />
          )}
          <ColorSection
            colors={[bean.outSideColor]}
            onChanged={(_, color) =>
              change(() => {
                // The section gets a list of one colour, so its index tells nothing.
                bean.outSideColor = color;
              })
            }
          />
          <OnlyLightRow fanMode={251} />
        </section>
      )}
    </LightPage>
  );
}
