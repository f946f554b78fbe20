import type { ComponentChildren } from 'preact';
import { AccessoryHome, AccessoryRow } from '../../kit/accessory/accessory_home';
import { MoreButton } from '../../kit/dialogs/more_button';
import { ImageUtil } from '../../kit/image_util';
import { push } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import type { EarbudFamily } from '../earbud_families';
import { EarbudPage } from '../earbud_page';
import { MusicServiceLogo } from '../music_service_logo';
import type { PeripheralState } from '../peripheral_state';
import { BatteryRing } from './battery_ring';
import styles from './earbud_home.module.css';

export interface HomeRow {
  title: string;
  /** At the right end while the earbuds are connected. */
  value?: string;
  /** What stands there while they are not. */
  missing?: string;
  /** A red dot beside the value. */
  hasNews?: boolean;
  /** In place of a value: a switch, which is always there. */
  control?: ComponentChildren;
  /** The row leads to a page, which an arrow tells. */
  isLink?: boolean;
  /** Also takes taps while the earbuds are away. */
  isAlwaysOpen?: boolean;
  onTap?: () => void;
}

interface EarbudHomeProps {
  family: EarbudFamily;
  state: PeripheralState;
  /** Of the colour or the state that they are in; otherwise the family's. */
  picture?: string;
  /** In the upper left corner of the picture. */
  topLeft?: ComponentChildren;
  /** The switch under the picture. */
  modes: ComponentChildren;
  /** The levels of the left earbud, the right one and the charging case. */
  batteries?: number[];
  rows: HomeRow[];
  /** Under the rows. */
  children?: ComponentChildren;
}

const batteryLabels = () => ['L', 'R', S.course_touch_box];
const batteryIcons = ['tws_left', 'tws_right', 'tws_box'];

/** The home page of a pair of earbuds. */
export function EarbudHome(props: EarbudHomeProps) {
  const { family, picture = family.picture, state, batteries, rows, children, ...head } = props;
  const connected = state === 'CONNECTED';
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
      <AccessoryHome
        {...head}
        name={family.name}
        picture={picture}
        topRight={family.isCoBranded && <MusicServiceLogo />}
      >
        {batteries && (
          <div className={styles.batteries}>
            {batteryLabels().map((label, index) => (
              <BatteryRing
                key={label}
                label={label}
                icon={<img src={ImageUtil.loadPng(batteryIcons[index] ?? '')} alt="" />}
                level={connected ? batteries[index] : undefined}
              />
            ))}
          </div>
        )}
        {rows.map(({ value = '', missing = '', hasNews, control, isAlwaysOpen, ...row }) => (
          <AccessoryRow
            key={row.title}
            {...row}
            hasNews={connected && hasNews}
            disable={state === 'DISCONNECTED' && !isAlwaysOpen}
          >
            {control ?? <span>{connected ? value : missing}</span>}
          </AccessoryRow>
        ))}
        {children}
      </AccessoryHome>
    </EarbudPage>
  );
}
