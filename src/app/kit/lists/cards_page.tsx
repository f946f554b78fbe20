import type { ComponentChildren } from 'preact';
import styles from './cards_page.module.css';
import { WhiteAppBar } from './white_app_bar';

/** A page of cards, such as `MoreItemView`s. */
export const CardsPage = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <main className={styles.page}>
    <WhiteAppBar title={title} />
    <div className={styles.list}>{children}</div>
  </main>
);
