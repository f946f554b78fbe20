import { useEffect, useState } from 'preact/hooks';
import { S } from '../../app/text/partner_s';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { gamePadKeyName } from '../pad/definitions';
import { say } from '../pad/pad_connection';
import { usePad } from '../pad/use_pad';
import { type KeyReport, released, shownReports } from './key_report';
import {
  KeyABXYComponent,
  KeyButtonComponent,
  KeyDPadComponent,
  KeyLinearComponent,
  type KeyProps,
  KeyThumbComponent,
} from './pad_keys';
import styles from './prismo_test.module.css';

/** The pad's keys, triggers and sticks as the player moves them. */
export default function PrismoTest() {
  const pad = usePad();
  const [report, show] = useState(released);
  useEffect(() => {
    const showing = shownReports(pad.told).subscribe(show);
    void pad.testModeSwitch().catch(say);
    return () => showing.unsubscribe();
  }, [pad]);
  return (
    <PadPage title={S.prismo_test}>
      <ConfigBackground className={styles.keys}>
        {rowsOf(report).map((halves, row) => (
          <div key={row} className={styles.row}>
            {halves.map((half, side) => (
              <div key={side}>{half}</div>
            ))}
          </div>
        ))}
      </ConfigBackground>
    </PadPage>
  );
}

/** What stands on the left and on the right half of the pad, from top to bottom. */
function rowsOf({ keys, triggers, sticks }: KeyReport) {
  const isHeld = (id: number) => Boolean((keys >>> id) & 1);
  const key = (id: number, look?: Partial<KeyProps>) => (
    <KeyButtonComponent pressed={isHeld(id)} label={gamePadKeyName(id) ?? ''} {...look} />
  );
  const [leftX, leftY, rightX, rightY] = sticks;
  return [
    [
      <KeyLinearComponent side="left" label={S.key_LT} pressed={isHeld(8)} value={triggers.left} />,
      <KeyLinearComponent
        side="right"
        label={S.key_RT}
        pressed={isHeld(9)}
        value={triggers.right}
      />,
    ],
    [key(6), key(7)],
    [
      <>
        <KeyDPadComponent up={isHeld(16)} down={isHeld(17)} left={isHeld(18)} right={isHeld(19)} />
        {key(10, { image: 'test_select' })}
      </>,
      <>
        {key(11, { image: 'test_start' })}
        <KeyABXYComponent a={isHeld(0)} b={isHeld(1)} x={isHeld(3)} y={isHeld(4)} />
      </>,
    ],
    [key(15, { label: 'Cup', image: 'test_cup' })],
    [key(28, { label: 'Fn', image: 'test_fn' })],
    [
      <>
        {key(13, { circular: true })}
        <KeyThumbComponent label={S.key_L} x={leftX} y={leftY} />
      </>,
      <>
        <KeyThumbComponent label={S.key_R} x={rightX} y={rightY} />
        {key(14, { circular: true })}
      </>,
    ],
    [key(25), key(23)],
    [key(26), key(24)],
  ];
}
