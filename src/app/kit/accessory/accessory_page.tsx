import { Unplug } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { WhiteAppBar } from '../lists/white_app_bar';
import styles from './accessory_page.module.css';

interface AccessoryPageProps {
  title: string;
  connected: boolean;
  /** Says that the accessory has gone, when it has. */
  notice?: string | false;
  /** At the right end of the bar. */
  actions?: ComponentChildren;
  /** Sections, each of them a card. */
  children: ComponentChildren;
}

/** The frame of a page about an accessory. Its styles can tell whether that is connected. */
export const AccessoryPage = (props: AccessoryPageProps) => (
  <main className={styles.page} data-connected={props.connected}>
    <WhiteAppBar
      title={props.title}
      backgroundColor="var(--ground)"
      actions={props.actions}
      bottom={
        <div role="status">
          {props.notice && (
            <p className={styles.notice}>
              <Unplug size={16} />
              {props.notice}
            </p>
          )}
        </div>
      }
    />
    {props.children}
  </main>
);
