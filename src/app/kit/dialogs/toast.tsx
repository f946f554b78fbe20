import { CircleAlert } from 'lucide-preact';
import { ChangeNotifier, useModel } from '../change_notifier';
import styles from './toast.module.css';

interface ToastOptions {
  /** In place of the middle of the screen. */
  at?: 'top' | 'bottom';
  /** Milliseconds. */
  lasts?: number;
}
interface Toast extends ToastOptions {
  id: number;
  text: string;
  hasFailed?: boolean;
  lasts: number;
}

class Toasts extends ChangeNotifier {
  shown: Toast[] = [];
  private nextId = 0;

  show(message: Omit<Toast, 'id'>) {
    const toast = { ...message, id: this.nextId++ };
    // The same words said again take the place of the old ones, else they would fill the screen.
    this.shown = [...this.shown.filter(({ text }) => text !== toast.text), toast];
    this.notifyListeners();
    setTimeout(() => {
      this.shown = this.shown.filter((other) => other !== toast);
      this.notifyListeners();
    }, toast.lasts);
  }
}

const toasts = new Toasts();

/** A short message over everything else, which goes by itself. */
export const showToast = (text: string, options?: ToastOptions) =>
  toasts.show({ text, lasts: 2300, ...options });

/** A short message that something has failed, which goes by itself. */
export const showErrorToast = (text: string) => toasts.show({ text, lasts: 2000, hasFailed: true });

export function ToastHost() {
  const { shown } = useModel(toasts);
  return (
    <div className={styles.host} role="status">
      {shown.map(({ id, text, lasts, hasFailed, at }) => (
        <p
          key={id}
          className={styles[at ? `${at}Toast` : 'toast']}
          style={{ animationDuration: `${lasts}ms` }}
        >
          {hasFailed && <CircleAlert size={20} />}
          {text}
        </p>
      ))}
    </div>
  );
}
