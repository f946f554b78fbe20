import type { ComponentChildren } from 'preact';
import { AccessoryPage } from '../kit/accessory/accessory_page';
import { S } from '../text/s';
import type { PeripheralState } from './peripheral_state';

interface EarbudPageProps {
  title: string;
  state: PeripheralState;
  /** At the right end of the bar. */
  actions?: ComponentChildren;
  /** Sections, each of them a card. */
  children: ComponentChildren;
}

/** The frame of a page about earbuds. It says so when they have gone. */
export const EarbudPage = ({ state, ...page }: EarbudPageProps) => (
  <AccessoryPage
    {...page}
    connected={state === 'CONNECTED'}
    notice={state !== 'CONNECTED' && S.tws_disconnect}
  />
);
