import { S } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import styles from './single_message_dialog.module.css';

export const SingleMessageDialog = {
  /** A notice with one button. Its caller may close it as well. */
  showDialog: (title: string, message: string) =>
    showSheet<void>(<MessageSheet title={title} message={message} />),
};

function MessageSheet({ title, message }: { title: string; message: string }) {
  const close = useClose();
  return (
    <section className={styles.panel}>
      <h2>{title}</h2>
      <p>{message}</p>
      <button type="button" onClick={() => close()}>
        {S.known}
      </button>
    </section>
  );
}
