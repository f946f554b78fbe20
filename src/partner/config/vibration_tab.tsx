import { Slider } from '../../app/kit/sliders/slider';
import { S } from '../../app/text/partner_s';
import { MoreLessSlider } from '../kit/more_less_slider';
import { ConfigBackground, TextTitle } from '../kit/pad_page';
import type { ConfigTabProps } from './configs_config_widget';
import styles from './vibration_tab.module.css';

const STRONGEST = 3;
/** From this protocol on, the level stands in the lower half of its byte. */
const HALVED = 53;
const UPPER_HALF = 0x30;

/** How strongly the pad itself vibrates, whichever configuration it works with. */
export default function VibrationTab({ pad, onChange }: ConfigTabProps) {
  const isHalved = pad.zkmVersion >= HALVED;
  const set = (isDone: boolean) => (level: number) => {
    pad.motorSpeedIdx = isHalved ? UPPER_HALF + level : level;
    onChange({ isDone });
  };
  const slider = {
    label: S.vibrationLevel,
    min: 0,
    max: STRONGEST,
    value: pad.motorSpeedIdx & 0x0f,
    onChanged: set(false),
    onChangeEnd: set(true),
  };
  return (
    <ConfigBackground>
      <TextTitle text={() => S.vibrationLevel} />
      {isHalved ? (
        <MoreLessSlider {...slider} />
      ) : (
        <div className={styles.levels}>
          {S.low}
          <Slider {...slider} trackColor="#dedede" />
          {S.height}
        </div>
      )}
    </ConfigBackground>
  );
}
