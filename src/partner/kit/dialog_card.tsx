import type { ComponentChildren } from 'preact';
import { DialogButtons } from '../../app/kit/dialogs/basic_dialog_widget';
import { showPopup, useClose } from '../../app/kit/navigation/navigation';
import { S } from '../../app/text/partner_s';
import styles from './dialog_card.module.css';

interface DialogCardProps {
  title?: string;
  children: ComponentChildren;
}

/** A card in the middle of the darkened screen; `showPopup` opens it. */
export const DialogCard = ({ title, children }: DialogCardProps) => (
  <section className={styles.card}>
    {title && <h2>{title}</h2>}
    {children}
  </section>
);

/** The end of a card that asks for something. */
export function CardButtons({ label = S.ok, onOk }: { label?: string; onOk: () => void }) {
  const close = useClose();
  return (
    <div className={styles.buttons}>
      <DialogButtons
        cancel={{ label: S.cancel, onTap: close, color: 'var(--accent-ink)' }}
        confirm={{ label, onTap: onOk, color: 'white' }}
      />
    </div>
  );
}

/** Asks whether something may end. Answers true or nothing. */
export const askToEnd = (question: () => string) =>
  showPopup<true>(<QuestionDialog question={question} />).closed;

function QuestionDialog({ question }: { question: () => string }) {
  const close = useClose<true>();
  return (
    <DialogCard title={S.tip}>
      <p className={styles.question}>{question()}</p>
      <CardButtons onOk={() => close(true)} />
    </DialogCard>
  );
}

/** Explains something, until a tap beside it. */
export const showContentDialog = (title: () => string, content: () => string) =>
  showPopup<void>(<ContentDialog title={title} content={content} />).closed;

const ContentDialog = ({ title, content }: Record<'title' | 'content', () => string>) => (
  <DialogCard title={title()}>
    <p>{content()}</p>
  </DialogCard>
);
