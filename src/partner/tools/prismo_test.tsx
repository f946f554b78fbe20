import { useEffect, useState } from 'preact/hooks';
import { S } from '../../app/text/partner_s';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { say } from '../pad/pad_connection';
import { usePad } from '../pad/use_pad';
import { shownReports } from './key_report';
import {
  KeyABXYComponent,
  KeyButtonComponent,
  KeyDPadComponent,
  KeyLinearComponent,
  KeyThumbComponent,
  PadKeys,
  ShownReport,
} from './pad_keys';
import styles from './prismo_test.module.css';

/** The pad's keys, triggers and sticks as the player moves them. */
export default function PrismoTest() {
  const pad = usePad();
  const [report] = useState(() => new ShownReport());
  useEffect(() => {
    const showing = shownReports(pad.told).subscribe((latest) => {
      report.value = latest;
    });
    void pad.testModeSwitch().catch(say);
    return () => showing.unsubscribe();
  }, [pad, report]);
  return (
    <PadPage title={S.prismo_test}>
      <ConfigBackground className={styles.keys}>
        <PadKeys value={report}>
          <KeyLinearComponent id={8} side="left" />
          <KeyLinearComponent id={9} side="right" />
          <KeyButtonComponent id={6} />
          <KeyButtonComponent id={7} />
          <div>
            <KeyDPadComponent />
            <KeyButtonComponent id={10} image="test_select" />
          </div>
          <div>
            <KeyButtonComponent id={11} image="test_start" />
            <KeyABXYComponent />
          </div>
          <div className={styles.raised}>
            <KeyButtonComponent id={15} label="Cup" image="test_cup" />
          </div>
          <div className={styles.middle}>
            <KeyButtonComponent id={28} label="Fn" image="test_fn" />
          </div>
          <div>
            <KeyButtonComponent circular id={13} />
            <KeyThumbComponent label={S.key_L} side="left" />
          </div>
          <div>
            <KeyThumbComponent label={S.key_R} side="right" />
            <KeyButtonComponent circular id={14} />
          </div>
          <KeyButtonComponent id={25} />
          <KeyButtonComponent id={23} />
          <KeyButtonComponent id={26} />
          <KeyButtonComponent id={24} />
        </PadKeys>
      </ConfigBackground>
    </PadPage>
  );
}
