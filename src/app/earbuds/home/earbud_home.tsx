import type { ComponentChildren } from 'preact';
import { AccessoryHome, AccessoryRow } from '../../kit/accessory/accessory_home';
import { MoreButton } from '../../kit/dialogs/more_button';
import { ImageUtil } from '../../kit/image_util';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import type { EarbudFamily } from '../earbud_families';
import { EarbudPage } from '../earbud_page';
import { UNKNOWN } from '../earbuds_model';
import type { PeripheralState } from '../peripheral_state';
import { BatteryRing } from './battery_ring';
import styles from './earbud_home.module.css';

interface HomeRow {
  title: string;
  /** At the right end while the earbuds are connected. */
  value?: string;
  /** What stands there while they are not. */
  missing?: string;
  /** A red dot beside the value. */
  hasNews?: boolean;
  /** The row leads to a page, which an arrow tells. */
  isLink?: boolean;
  onTap: () => void;
}

interface EarbudHomeProps {
  family: EarbudFamily;
  state: PeripheralState;
  picture: string;
  /** The switch under the picture. */
  modes: ComponentChildren;
  /** Pictures and levels of the left earbud, the right one and the charging case. */
  batteries: { icon: string; level: number }[];
  rows: HomeRow[];
}

const batteryLabels = () => ['L', 'R', S.course_touch_box];

/** The home page of a pair of earbuds. */
export function EarbudHome(props: EarbudHomeProps) {
  const { family, state, picture, modes, batteries, rows } = props;
  const connected = state === 'CONNECTED';
  const labels = batteryLabels();
  return (
    <EarbudPage
      title={S.headsetTitle}
      state={state}
      actions={
        connected && (
          <MoreButton
            items={() => family.menu.map(({ label }) => S[label])}
            onChosen={(index) => family.menu[index] && void push(family.menu[index].page)}
          />
        )
      }
    >
      <AccessoryHome picture={picture} modes={modes} name={family.name}>
        <div className={styles.batteries}>
          {batteries.map(({ icon, level }, index) => (
            <BatteryRing
              key={icon}
              label={labels[index] ?? ''}
              icon={<img src={ImageUtil.loadPng(icon)} alt="" />}
              level={connected && level !== UNKNOWN ? level : undefined}
            />
          ))}
        </div>
        {rows.map(({ value = '', missing = '', hasNews, ...row }) => (
          <AccessoryRow
            key={row.title}
            {...row}
            hasNews={connected && hasNews}
            disable={state === 'DISCONNECTED'}
          >
            <span>{connected ? value : missing}</span>
          </AccessoryRow>
        ))}
      </AccessoryHome>
    </EarbudPage>
  );
}
