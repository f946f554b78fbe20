import { Unplug } from 'lucide-react';
import type { ReactNode } from 'react';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { S } from '../text/s';
import styles from './earbud_page.module.css';
import type { PeripheralState } from './peripheral_state';

interface EarbudPageProps {
  title: string;
  state: PeripheralState;
  /** At the right end of the bar. */
  actions?: ReactNode;
  /** Sections, each of them a card. */
  children: ReactNode;
}

/** The frame of a page about earbuds. It says so when they have gone. */
export const EarbudPage = ({ title, state, actions, children }: EarbudPageProps) => (
  <main className={styles.page} data-connected={state === 'CONNECTED'}>
    <WhiteAppBar
      title={title}
      backgroundColor="var(--ground)"
      actions={actions}
      bottom={
        <div role="status">
          {state === 'DISCONNECTED' && (
            <p className={styles.notice}>
              <Unplug size={16} />
              {S.tws_disconnect}
            </p>
          )}
        </div>
      }
    />
    {children}
  </main>
);
