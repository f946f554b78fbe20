import { type MessageKey, S } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import styles from './single_message_dialog.module.css';

type Texts = () => [title: string, message: string, button: string];

export const SingleMessageDialog = {
  /** A notice with one button. Its caller may close it as well. */
  showDialog: (title: MessageKey, message: MessageKey, button: MessageKey = 'known') =>
    SingleMessageDialog.showTexts(() => [S[title], S[message], S[button]]),

  /** The same for words that no table holds. */
  showTexts: (texts: Texts) => showSheet<void>(<MessageSheet texts={texts} />),
};

/** Time to see the button go down. */
const CLOSES_AFTER = 200;

function MessageSheet({ texts }: { texts: Texts }) {
  const close = useClose();
  const [title, message, button] = texts();
  return (
    <section className={styles.panel}>
      <h2>{title}</h2>
      <p>{message}</p>
      <button type="button" onClick={() => setTimeout(close, CLOSES_AFTER)}>
        {button}
      </button>
    </section>
  );
}
