import { ImageUtil } from '../../../app/kit/image_util';
import { S } from '../../../app/text/partner_s';
import { ConfigBackground, TextTitle } from '../../kit/pad_page';
import { ThemeSwitch } from '../../kit/theme_switch';
import type { ConfigTabProps } from '../configs_config_widget';
import { ThemeRangeSlider } from './theme_range_slider';
import { MIDDLE, rangePath, type Side, scalePath } from './trigger_marks';
import styles from './triggers.module.css';

/** The least dead zone that can be chosen. */
const LEAST = 5;

/** Where the record has what is set for a trigger. */
const triggers = {
  left: { zone: 'triggerLeftDZ', fast: 1, picture: 'left_stick' },
  right: { zone: 'triggerRightDZ', fast: 2, picture: 'right_stick' },
} as const;
const sides: Side[] = ['left', 'right'];

/** The active travel of each trigger, and whether it answers at a hair's breadth. */
export default function TriggerTab({ set: { pa }, onChange }: ConfigTabProps) {
  return (
    <>
      <ConfigBackground>
        {sides.map((side) => {
          const { zone, picture } = triggers[side];
          const { center, side: outer } = pa[zone];
          const title = S[`prismo_newconfig_trigger_${side}_deadzone`];
          return (
            <div key={side}>
              <TextTitle text={() => title} />
              <TriggerWidget side={side} range={[center, 100 - outer]} picture={picture} />
              <ThemeRangeSlider
                label={title}
                min={LEAST}
                values={[center, 100 - outer]}
                onChanged={([start, end], isDone) => {
                  pa[zone] = { center: start, side: 100 - end };
                  onChange({ isDone });
                }}
              />
            </div>
          );
        })}
      </ConfigBackground>
      <ConfigBackground>
        <TextTitle
          text={() => S.prismo_newconfig_trigger_fast}
          help={() => S.discrip_fast_trigger}
        />
        <div className={styles.switches}>
          {sides.map((side) => (
            <ThemeSwitch
              key={side}
              title={S[`prismo_newconfig_trigger_${side}`]}
              value={Boolean(pa.triggerMode & triggers[side].fast)}
              onChanged={() => {
                pa.triggerMode ^= triggers[side].fast;
                onChange({ isDone: true });
              }}
            />
          ))}
        </div>
      </ConfigBackground>
    </>
  );
}

interface TriggerWidgetProps {
  side: Side;
  range: readonly [number, number];
  picture: string;
}

/** The active travel of a trigger on a dial. */
const TriggerWidget = ({ side, range, picture }: TriggerWidgetProps) => (
  <figure className={styles[side]}>
    <svg viewBox={`0 0 ${2 * MIDDLE} ${2 * MIDDLE}`} aria-hidden="true">
      <circle cx={MIDDLE} cy={MIDDLE} r="95" />
      <path d={scalePath(side)} />
      <path className={styles.active} d={rangePath(side, range)} />
    </svg>
    <img src={ImageUtil.loadPng(picture)} alt="" />
  </figure>
);
