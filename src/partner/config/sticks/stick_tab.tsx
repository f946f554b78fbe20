import { useState } from 'preact/hooks';
import { between } from '../../../app/kit/between';
import { S } from '../../../app/text/partner_s';
import { MoreLessSlider } from '../../kit/more_less_slider';
import { ConfigBackground, TextTitle } from '../../kit/pad_page';
import { SelectButton, ThemeButton } from '../../kit/theme_button';
import { ThemeSwitch } from '../../kit/theme_switch';
import { leftStickX, leftStickY, rightStickX, rightStickY } from '../../pad/definitions';
import type { StickCurve } from '../../record/gamepad_param30';
import type { ConfigTabProps } from '../configs_config_widget';
import type { Curve } from './curve_grid';
import { StickCurveGrid } from './stick_curve_grid';
import {
  CUSTOM,
  curvesOf,
  curveTypes,
  keepCurve,
  MOST_OFFSET,
  readCurve,
  type StickCurveSave,
  sides,
  straight,
} from './stick_curve_save';
import { StickDeadzoneWidget } from './stick_deadzone_widget';
import styles from './sticks.module.css';

/** Where the record has what is set for a stick. */
const fields = {
  left: { deadzone: 'stickLeftDZ', curve: 'stickLeftCurve', x: leftStickX, y: leftStickY },
  right: { deadzone: 'stickRightDZ', curve: 'stickRightCurve', x: rightStickX, y: rightStickY },
} as const;

/** Dead zone, response curve and direction of each stick. */
export default function StickTab({ set: { pa }, onChange }: ConfigTabProps) {
  const [side, setSide] = useState<(typeof sides)[number]>('left');
  const [saves] = useState(() => ({
    left: readCurve('left', pointsIn(pa.stickLeftCurve)),
    right: readCurve('right', pointsIn(pa.stickRightCurve)),
  }));
  const save = saves[side];
  const { type, offsets } = save;
  const { curve, base } = curvesOf(save);
  const field = fields[side];
  const deadzone = pa[field.deadzone];

  const setDeadzone = (isDone: boolean) => (center: number) => {
    deadzone.center = center;
    onChange({ isDone });
  };
  const setCurve = (change: Partial<StickCurveSave>) => {
    Object.assign(save, change);
    Object.assign(pa[field.curve], pointFields(curvesOf(save).curve));
    keepCurve(side, save);
    onChange({ isDone: true });
  };
  const offsetsWith = (offset: number) => offsets.with(type, offset);
  const reversal = (title: string, axis: number) => (
    <ThemeSwitch
      title={title}
      value={Boolean(pa.stickTurn & axis)}
      onChanged={() => {
        pa.stickTurn ^= axis;
        onChange({ isDone: true });
      }}
    />
  );
  const deadzoneTitle = S[`prismo_newconfig_stick_${side}_deadzone`];
  const curveTitle = S[`prismo_newconfig_stick_${side}_curve`];
  return (
    <>
      <ConfigBackground className={styles.sides}>
        <Choices
          names={sides.map((one) => S[`${one}_thumbstick`])}
          selected={sides.indexOf(side)}
          onSelect={(index) => setSide(sides[index] ?? side)}
        />
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => deadzoneTitle} />
        <StickDeadzoneWidget center={percent(deadzone.center)} />
        <MoreLessSlider
          label={deadzoneTitle}
          value={deadzone.center}
          onChanged={setDeadzone(false)}
          onChangeEnd={setDeadzone(true)}
        />
      </ConfigBackground>
      <ConfigBackground className={styles.curve}>
        <TextTitle text={() => curveTitle} />
        <Choices
          names={curveTypes.map(({ name }) => name())}
          selected={type}
          onSelect={(type) => setCurve({ type })}
        />
        <StickCurveGrid
          key={side}
          label={curveTitle}
          curve={curve}
          base={base}
          editable={type === CUSTOM}
          onChanged={(custom) => setCurve({ custom })}
        />
        {type === CUSTOM ? (
          <ThemeButton width={120} height={30} onTap={() => setCurve({ custom: straight })}>
            {S.restore}
          </ThemeButton>
        ) : (
          <MoreLessSlider
            label={curveTypes[type]?.name() ?? ''}
            value={offsets[type] ?? 0}
            max={MOST_OFFSET}
            onChanged={(offset) => {
              save.offsets = offsetsWith(offset);
              onChange({ isDone: false });
            }}
            onChangeEnd={(offset) => setCurve({ offsets: offsetsWith(offset) })}
          />
        )}
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle text={() => S.prismo_newconfig_stick_axix_reversal} />
        <div className={styles.axes}>
          {reversal(S.x_axis, field.x)}
          {reversal(S.y_axis, field.y)}
        </div>
      </ConfigBackground>
    </>
  );
}

interface ChoicesProps {
  names: string[];
  selected: number;
  onSelect: (index: number) => void;
}

const Choices = ({ names, selected, onSelect }: ChoicesProps) => (
  <div className={styles.choices}>
    {names.map((name, index) => (
      <SelectButton
        key={name}
        text={name}
        selected={index === selected}
        onTap={() => onSelect(index)}
      />
    ))}
  </div>
);

/** What others share may lie beyond the grid. */
const percent = (value: number) => Math.min(100, value);

const pointsIn = (curve: StickCurve): Curve => [
  [percent(curve.speedORpt1x), percent(curve.smootORpt1y)],
  [percent(curve.curveORpt2x), percent(curve.res0ORpt2y)],
];

/** The pad takes no point at the very edge. */
function pointFields(curve: Curve) {
  const [x1, y1, x2, y2] = curve.flat().map((value) => between(1, value, 99));
  return { speedORpt1x: x1, smootORpt1y: y1, curveORpt2x: x2, res0ORpt2y: y2 };
}
