import { useModel } from '../../kit/change_notifier';
import { EqItemWidget } from '../../kit/sliders/eq_item_widget';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { CUSTOM_EQ } from './tws_ek44_earphone_device';
import styles from './tws_ek44_earphone_eq_gain_page.module.css';
import { twsEK44EarphoneModel } from './tws_ek44_earphone_model';

/** The middle of each band, in hertz. */
const bands = ['31', '62', '125', '250', '500', '1k', '2k', '4k', '8k', '16k'];

/** The ten gains of the user's own preset, which each change also switches to. */
export function TwsEk44EarphoneEqGainPage() {
  const model = useModel(twsEK44EarphoneModel());
  const { eqMode, eqGains } = model.deviceBean;
  // Each change sends all of them, so they must be known.
  const isUnknown = model.state !== 'CONNECTED' || eqMode === -1;
  const change = (gains: number[]) => model.changeMusicEq(CUSTOM_EQ, gains);
  return (
    <EarbudPage title={S.adjustEqualizer} state={model.state}>
      <section className={styles.card}>
        <header>
          <h2>{S.ownEqualizer}</h2>
          <button type="button" disabled={isUnknown} onClick={() => change(bands.map(() => 0))}>
            {S.reset}
          </button>
        </header>
        <ul>
          {bands.map((band, index) => (
            <li key={band}>
              <EqItemWidget
                label={`${band}Hz`}
                height={268}
                value={eqGains[index] ?? 0}
                disable={isUnknown}
                onChanged={(step) => change(eqGains.with(index, step - 12))}
              />
              <span>{band}</span>
              <strong>{eqGains[index]}</strong>
            </li>
          ))}
        </ul>
      </section>
    </EarbudPage>
  );
}
