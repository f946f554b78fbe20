import type { ComponentChildren } from 'preact';
import { showPopup } from '../../app/kit/navigation/navigation';
import styles from './dialog_card.module.css';

interface DialogCardProps {
  title: string;
  children: ComponentChildren;
}

/** A card in the middle of the darkened screen; `showPopup` opens it. */
export const DialogCard = ({ title, children }: DialogCardProps) => (
  <section className={styles.card}>
    <h2>{title}</h2>
    {children}
  </section>
);

/** Explains something, until a tap beside it. */
export const showContentDialog = (title: () => string, content: () => string) =>
  showPopup<void>(<ContentDialog title={title} content={content} />).closed;

const ContentDialog = ({ title, content }: Record<'title' | 'content', () => string>) => (
  <DialogCard title={title()}>
    <p>{content()}</p>
  </DialogCard>
);
