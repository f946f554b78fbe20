import { useState } from 'preact/hooks';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { Log } from '../kit/log';
import { EqItemWidget } from '../kit/sliders/eq_item_widget';
import { SpUtil } from '../kit/sp_util';
import { S } from '../text/s';
import styles from './headset_eq_widget.module.css';

const CUSTOM = 1;

/** Kept until the app ends. */
let eqGains: number[] = Array(10).fill(0);

/** The ten bands of the equaliser. The headset itself has no command for them. */
export default function HeadsetEqWidget() {
  const [gains, setGains] = useState(eqGains);
  Log.i('HeadsetEqWidget', `eqWidget: ${gains}`);

  const changeGain = (band: number, step: number) => {
    const changed = gains.with(band, step - 12);
    setGains(changed);
    if (SpUtil.getInt('headset_eq_mode') !== CUSTOM) return;
    eqGains = changed;
    void SpUtil.putStringList(
      'headset_eq_custom_gains',
      changed.map((gain) => gain.toFixed(1)),
    );
  };
  return (
    <main className={styles.page}>
      <WhiteAppBar title={S.headsetEqSetting} />
      <div className={styles.bands}>
        <Scale />
        {gains.map((gain, band) => (
          <EqItemWidget
            key={band}
            label={`${S.headsetEQ} ${band + 1}`}
            height={360}
            value={gain}
            onChanged={(step) => changeGain(band, step)}
          />
        ))}
        <Scale />
      </div>
    </main>
  );
}

const Scale = () => (
  <div className={styles.scale} aria-hidden="true">
    <span>10DB</span>
    <span>0DB</span>
    <span>-10DB</span>
  </div>
);
