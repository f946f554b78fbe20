import { type Words, wordsOf } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import styles from './single_message_dialog.module.css';

export const SingleMessageDialog = {
  /** A notice with one button. Its caller may close it as well. */
  showDialog: (title: Words, message: Words, button: Words = 'known', look = styles.panel) =>
    showSheet<void>(<MessageSheet {...{ title, message, button, look }} />),
};

/** Time to see the button go down. */
const CLOSES_AFTER = 200;

interface MessageSheetProps extends Record<'title' | 'message' | 'button', Words> {
  look: string | undefined;
}

function MessageSheet({ title, message, button, look }: MessageSheetProps) {
  const close = useClose();
  return (
    <section className={look}>
      <h2>{wordsOf(title)}</h2>
      <p>{wordsOf(message)}</p>
      <button type="button" onClick={() => setTimeout(close, CLOSES_AFTER)}>
        {wordsOf(button)}
      </button>
    </section>
  );
}
