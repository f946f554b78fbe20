import { ImageUtil } from '../../../app/kit/image_util';
import { S } from '../../../app/text/partner_s';
import { MoreLessSlider } from '../../kit/more_less_slider';
import { ConfigBackground, TextTitle } from '../../kit/pad_page';
import { ThemeCheckBox } from '../../kit/theme_switch';
import {
  keyA,
  keyB,
  keyL1,
  keyL2,
  keyM1,
  keyM2,
  keyM3,
  keyM4,
  keyR1,
  keyR2,
  keyX,
  keyY,
} from '../../pad/definitions';
import type { ConfigTabProps } from '../configs_config_widget';
import { BesselGrid } from './bessel_grid';
import styles from './motion.module.css';
import { RadioRow } from './radio_row';

/** The motion moves the right stick while one of the chosen keys is held. */
const WITH_KEYS = 3;
/** In `sensorDir`. */
const Y_AXIS = 1;
const HORIZONTAL = 8;
const VERTICAL = 16;

const switchKeys: [label: () => string, key: number][] = [
  [() => S.key_LB, keyL1],
  [() => S.key_LT, keyL2],
  [() => S.key_RB, keyR1],
  [() => S.key_RT, keyR2],
  [() => S.key_A, keyA],
  [() => S.key_B, keyB],
  [() => S.key_X, keyX],
  [() => S.key_Y, keyY],
  [() => S.key_M1, keyM1],
  [() => S.key_M2, keyM2],
  [() => S.key_M3, keyM3],
  [() => S.key_M4, keyM4],
];

/** What the pad makes of being moved and turned. */
export default function MotionTab({ set: { pa }, onChange }: ConfigTabProps) {
  const { sensorRightCurve0: curve } = pa;
  const change = (values: Partial<typeof pa>) => {
    Object.assign(pa, values);
    onChange({ isDone: true });
  };
  /** A slider for a number that lies in `values`. */
  const slider = <Name extends string>(
    text: () => string,
    help: () => string,
    values: Record<Name, number>,
    name: Name,
    range?: { min?: number; max: number; inTenths?: boolean },
  ) => {
    const set = (isDone: boolean) => (value: number) => {
      values[name] = value;
      onChange({ isDone });
    };
    return (
      <>
        <TextTitle text={text} help={help} />
        <MoreLessSlider
          label={text()}
          value={values[name]}
          {...range}
          onChanged={set(false)}
          onChangeEnd={set(true)}
        />
      </>
    );
  };
  const mode = (title: string, choices: [number, string][]) => (
    <RadioRow
      title={title}
      group="sensorMode"
      choices={choices}
      value={pa.sensorMode}
      onChosen={(sensorMode) => change({ sensorMode })}
    />
  );
  const reversal = (title: string, bit: number) => (
    <ThemeCheckBox
      title={title}
      value={Boolean(pa.sensorDir & bit)}
      onChanged={() => change({ sensorDir: pa.sensorDir ^ bit })}
    />
  );
  const toggle = (key: number) => {
    const sensorRightKeyBit = (pa.sensorRightKeyBit ^ key) >>> 0;
    change({ sensorRightKeyBit, ...(sensorRightKeyBit && { sensorMode: WITH_KEYS }) });
  };
  const axis = pa.sensorDir & Y_AXIS;
  return (
    <>
      <ConfigBackground>
        {slider(
          () => S.prismo_newconfig_motion_sensitivity,
          () => S.discrip_sensor_sensitivity,
          curve,
          'speedORpt1x',
        )}
      </ConfigBackground>
      <ConfigBackground>
        {slider(
          () => S.prismo_newconfig_motion_ratio,
          () => S.discrip_hv_ratio,
          curve,
          'yDivx',
          { max: 40, inTenths: true },
        )}
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => S.prismo_newconfig_motion_curve_title} />
        <BesselGrid curve={curve.curveORpt2x} compensation={pa.sensorMin} />
        {slider(
          () => S.prismo_newconfig_motion_curve,
          () => S.discrip_response_curve,
          curve,
          'curveORpt2x',
          { min: 30, max: 255 },
        )}
        {slider(
          () => S.prismo_newconfig_motion_compensation,
          () => S.discrip_deadzone_compensation,
          pa,
          'sensorMin',
        )}
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => S.prismo_newconfig_motion_switch} />
        {mode(S.prismo_newconfig_motion_switch_global, [
          [0, S.close],
          [1, S.prismo_newconfig_motion_left_thumbstick],
          [2, S.prismo_newconfig_motion_right_thumbstick],
        ])}
        {mode(S.prismo_newconfig_motion_switch_responsive, [[WITH_KEYS, S.right_thumbstick]])}
        <div className={styles.keys} data-in-use={pa.sensorMode === WITH_KEYS}>
          {switchKeys.map(([label, key]) => (
            <button
              key={key}
              type="button"
              aria-pressed={(pa.sensorRightKeyBit & key) !== 0}
              onClick={() => toggle(key)}
            >
              {label()}
            </button>
          ))}
        </div>
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => S.prismo_newconfig_motion_axis} />
        <figure className={styles.axis}>
          <img src={ImageUtil.loadPng(axis ? 'y_axis' : 'z_axis')} alt="" />
          <figcaption>{axis ? S.y_axis : S.z_axis}</figcaption>
        </figure>
        <RadioRow
          title={S.prismo_newconfig_motion_direction}
          group="sensorDir"
          choices={[
            [0, S.z_axis],
            [Y_AXIS, S.y_axis],
          ]}
          value={axis}
          onChosen={() => change({ sensorDir: pa.sensorDir ^ Y_AXIS })}
        />
        <TextTitle text={() => S.prismo_newconfig_motion_axes_tip} />
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => S.prismo_newconfig_motion_reversal} />
        <div className={styles.reversals}>
          {reversal(S.vertical, VERTICAL)}
          {reversal(S.horizontal, HORIZONTAL)}
        </div>
      </ConfigBackground>
    </>
  );
}
