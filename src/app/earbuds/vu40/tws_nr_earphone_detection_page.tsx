import { useEffect, useState } from 'preact/hooks';
import {
  type FitResult,
  plumageQualcomm,
} from '../../../plugins/plumage_qualcomm/plumage_qualcomm';
import { useModel } from '../../kit/change_notifier';
import { showErrorToast } from '../../kit/dialogs/toast';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { Log } from '../../kit/log';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import { singleEarbud } from './single_earbud';
import styles from './tws_nr_earphone_detection_page.module.css';
import { twsNrEarphoneModel } from './tws_nr_earphone_model';

const NOTHING = 0;
const MEASURING = -1;
const WELL = 1;

/** Milliseconds that a measurement may take. */
const LONGEST_MEASUREMENT = 30_000;

type Status = 'idle' | 'measuring' | 'finished';

const labels = {
  idle: 'ek_40_eq_start_check_fit',
  measuring: 'ek_40_eq_check_fiting',
  finished: 'ek_40_eq_re_check_fit',
} as const;

const both = (result: number): FitResult => ({ left: result, right: result });

/** Measures how well the ear tips seal, and judges each earbud. */
export default function TwsNrEarphoneDetectionPage() {
  const { state, deviceBean } = useModel(twsNrEarphoneModel());
  const [result, setResult] = useState(both(NOTHING));
  const [status, setStatus] = useState<Status>('idle');
  /** Each test has a number; the first has 1. */
  const [test, setTest] = useState(0);
  const connected = state === 'CONNECTED';

  useEffect(() => {
    if (!test) return;
    const measuring = plumageQualcomm.fit.subscribe({
      next(result) {
        setResult(result);
        setStatus(Object.values(result).includes(MEASURING) ? 'measuring' : 'finished');
      },
      error(error) {
        Log.i('TwsNrEarphoneDetectionPage', error);
        fail();
      },
    });
    return () => measuring.unsubscribe();
  }, [test]);

  useEffect(() => {
    if (status !== 'measuring') return;
    const patience = setTimeout(fail, connected ? LONGEST_MEASUREMENT : 0);
    return () => clearTimeout(patience);
  }, [status, connected]);

  const start = () => {
    setResult(both(MEASURING));
    setStatus('measuring');
    setTest(test + 1);
  };
  const fail = () => {
    setResult(both(NOTHING));
    setStatus('idle');
    setTest(0);
    showErrorToast(S.timeoutConnectError);
  };

  return (
    <EarbudPage title={S.ek_40_eq_check_fit} state={state}>
      <SvgImage
        name={status === 'measuring' ? 'img_tws_nr_fit_measuring' : 'img_tws_nr_fit'}
        className={styles.picture}
      />
      <section className={styles.card}>
        <p>{S.ek_40_eq_check_fit_title}</p>
        <div className={styles.buds} role="status">
          <Earbud label="L" picture={singleEarbud(deviceBean, 'left')} result={result.left} />
          <Earbud label="R" picture={singleEarbud(deviceBean, 'right')} result={result.right} />
        </div>
        <button
          type="button"
          disabled={!connected || status === 'measuring'}
          data-first={status === 'idle'}
          onClick={start}
        >
          {S[labels[status]]}
        </button>
      </section>
    </EarbudPage>
  );
}

interface EarbudProps {
  label: string;
  picture: string;
  result: number;
}

const Earbud = ({ label, picture, result }: EarbudProps) => (
  <div className={styles.bud} data-fits={result === WELL}>
    <img src={ImageUtil.loadPng(picture)} alt="" />
    {result !== NOTHING && <span className={styles.dot}>{label}</span>}
    <p className={styles.verdict}>
      {![NOTHING, MEASURING].includes(result) &&
        (result === WELL ? S.ek_40_eq_check_fit_good : S.ek_40_eq_check_fit_bad)}
    </p>
  </div>
);
