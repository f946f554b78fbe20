/*
 * Shows a light whose settings are named codes, and hands each choice to a method of the cooler's
 * light. The bean supplies the current values, and its effect decides which colour schemes are
 * offered. The colours are picked on a strip or as pieces, as the light's `showFullColorPick`
 * says. Unlike pages that close after a disconnection, this one stays open.
 */
import { useModel } from '../../../kit/change_notifier';
import { cssOf } from '../../../kit/colors/color';
import { ColorPickStripWidget } from '../../../kit/colors/color_pick_strip_widget';
import { ColorPieceWidget } from '../../../kit/colors/color_piece_widget';
import { ColorSetting } from '../../../kit/colors/color_setting';
import { ChoiceRow, SwitchRow } from '../../../kit/lists/value_rows';
import { Log } from '../../../kit/log';
import { I18tUtil } from '../../../text/i18t_util';
import { type MessageKey, S } from '../../../text/s';
import { linkOf } from '../../cooler_link';
import { coolerModel } from '../../cooler_model';
import { typeNamed } from '../../cooler_types';
import type { LightColorModel, LightEffect, LightSpeed } from '../light_effect_param_bean';
import styles from './cooler_light_widget.module.css';
import { LightPage } from './light_page';

/**
 * The order in the menu. The bean can also hold OFF, CUSTOMIZE or AIMode, which are not offered:
 * their name is then shown, but no item is selected.
 */
const EFFECTS: LightEffect[] = ['PRISMO', 'BREATHING', 'FLOWING', 'TWINKLING', 'WHIRLING'];
const SPEEDS: LightSpeed[] = ['LIGHT_SPEED_FAST', 'LIGHT_SPEED_MID', 'LIGHT_SPEED_SLOW'];

/**
 * Effects without an entry get an empty list of schemes. The first scheme has no special role
 * here, as the light chooses what an effect begins with.
 */
const schemes: Partial<Record<LightEffect, LightColorModel[]>> = {
  PRISMO: ['FULL_COLOR'],
  BREATHING: ['ONE_COLOR', 'THREE_COLOR'],
  FLOWING: ['ONE_COLOR', 'THREE_COLOR'],
  TWINKLING: ['ONE_COLOR', 'THREE_COLOR'],
  WHIRLING: ['ONE_COLOR', 'TWO_COLOR', 'THREE_COLOR'],
  WESOME: ['ONE_COLOR', 'COLORFUL'],
};

/** The light of the coolers that have no page of their own for it. */
export default function CoolerLightWidget() {
  const model = useModel(coolerModel());
  const { light } = linkOf(model);
  // Changed in place, so a new drawing depends on the model's notification and not on a new
  // object.
  const bean = light.lightEffectParamBean;
  const { isTempting } = typeNamed(model.deviceName);

  return (
    <div className={styles.white}>
      <LightPage name="coolerLightPage" staysOpen>
        <section className={styles.section}>
          <SwitchRow
            title={S.coolerLightEffect}
            isOn={light.isOn}
            onChanged={(isOn) => void light.setLightState(isOn)}
          />
        </section>
        {bean.lightState && (
          <section className={styles.section}>
            <CodeRow
              title="coolerLightEffectMode"
              value={bean.lightEffectModel}
              codes={isTempting ? [...EFFECTS, 'WESOME'] : EFFECTS}
              height={374}
              onChosen={(effect) => light.setLightMode(effect)}
            />
            <CodeRow
              title="coolerLightEffectSpeed"
              value={bean.speed}
              codes={SPEEDS}
              onChosen={(speed) => light.setSpeed(speed)}
            />
            <CodeRow
              title="coolerLightEffectColorMode"
              value={bean.lightColorModel}
              codes={schemes[bean.lightEffectModel] ?? []}
              onChosen={(scheme) => light.setColorMode(scheme)}
            />
            <ColorSetting hint={S.coolerLightEffectColorPickDesc1}>
              {light.showFullColorPick() ? (
                <ColorPickStripWidget
                  selectedColors={light.isWeSomePrismo() ? [] : bean.rgcolorListb}
                  onChanged={(colors) => {
                    Log.i('CoolerLightWidget', `colorIndicatorBeanList: ${colors.map(cssOf)}`);
                    light.setSelectColorList(colors);
                  }}
                />
              ) : (
                <ColorPieceWidget
                  colorModel={bean.lightColorModel}
                  selectedColors={bean.rgcolorListb}
                  onChanged={(colors) => light.setSelectColorList(colors)}
                />
              )}
            </ColorSetting>
          </section>
        )}
      </LightPage>
    </div>
  );
}

/**
 * `Code` is limited to the keys of `I18tUtil`, so the compiler refuses a code that has no text.
 */
interface CodeRowProps<Code extends keyof typeof I18tUtil> {
  title: MessageKey;
  value: Code;
  codes: Code[];
  height?: number;
  onChosen: (code: Code) => void;
}

/**
 * Translates between codes and the positions that `ChoiceRow` works with. With `EFFECTS` and the
 * value FLOWING, item 2 is selected, and choosing item 3 reports TWINKLING. A position outside the
 * list reports the current value again.
 */
function CodeRow<Code extends keyof typeof I18tUtil>(props: CodeRowProps<Code>) {
  // What remains in `rest` is the title and the optional height, which pass through unchanged.
  const { value, codes, onChosen, ...rest } = props;
  return (
    <ChoiceRow
      {...rest}
      items={() => codes.map((code) => I18tUtil[code]())}
      selected={codes.indexOf(value)}
      value={I18tUtil[value]()}
      onChosen={(index) => onChosen(codes[index] ?? value)}
    />
  );
}
