import { ChangeNotifier, useModel } from '../change_notifier';
import styles from './toast.module.css';

const SHOWN_MS = 2300;

class Toasts extends ChangeNotifier {
  shown: { id: number; text: string }[] = [];
  private nextId = 0;

  show(text: string) {
    const toast = { id: this.nextId++, text };
    // The same words said again take the place of the old ones, else they would fill the screen.
    this.shown = [...this.shown.filter((other) => other.text !== text), toast];
    this.notifyListeners();
    setTimeout(() => {
      this.shown = this.shown.filter((other) => other !== toast);
      this.notifyListeners();
    }, SHOWN_MS);
  }
}

const toasts = new Toasts();

/** A short message over everything else, which goes by itself. */
export const showToast = (text: string) => toasts.show(text);

export function ToastHost() {
  const { shown } = useModel(toasts);
  return (
    <div className={styles.host} role="status">
      {shown.map(({ id, text }) => (
        <p key={id} className={styles.toast}>
          {text}
        </p>
      ))}
    </div>
  );
}
