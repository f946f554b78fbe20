import { type MessageKey, S } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import styles from './single_message_dialog.module.css';

export const SingleMessageDialog = {
  /** A notice with one button. Its caller may close it as well. */
  showDialog: (title: MessageKey, message: MessageKey, button: MessageKey = 'known') =>
    showSheet<void>(<MessageSheet title={title} message={message} button={button} />),
};

/** Time to see the button go down. */
const CLOSES_AFTER = 200;

function MessageSheet({
  title,
  message,
  button,
}: Record<'title' | 'message' | 'button', MessageKey>) {
  const close = useClose();
  return (
    <section className={styles.panel}>
      <h2>{S[title]}</h2>
      <p>{S[message]}</p>
      <button type="button" onClick={() => setTimeout(close, CLOSES_AFTER)}>
        {S[button]}
      </button>
    </section>
  );
}
