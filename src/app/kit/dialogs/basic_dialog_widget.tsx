import type { ComponentChildren } from 'preact';
import styles from './basic_dialog_widget.module.css';

export interface BasicDialogProps {
  title?: ComponentChildren;
  content?: ComponentChildren;
  /** An input, shown when there is no content. */
  editWidget?: ComponentChildren;
  /** A line under the content. */
  summary?: ComponentChildren;
  /** Usually `DialogButtons`. */
  buttons: ComponentChildren;
  /** The least height in pixels; longer texts make it higher. */
  height?: number;
  marginLR?: number;
  radius?: number;
  backgroundColor?: string;
  /** The ink of texts and buttons; give a light one on a dark ground. */
  color?: string;
}

/** The panel of nearly every question that the app asks, for the bottom of the screen. */
export function BasicDialogWidget({
  title,
  content,
  editWidget,
  summary,
  buttons,
  height = 238,
  marginLR = 0,
  radius = 30,
  backgroundColor = 'white',
  color = 'black',
}: BasicDialogProps) {
  return (
    <section
      className={styles.panel}
      style={{
        minHeight: `min(${height}px, 100cqh - var(--safe-top) - 16px)`,
        margin: `0 ${marginLR}px`,
        borderRadius: `${radius}px ${radius}px 0 0`,
        backgroundColor,
        color,
        '--accent-ink': color === 'black' ? undefined : 'var(--accent)',
      }}
    >
      {title && <h2>{title}</h2>}
      {content ? (
        <div className={styles.content}>{content}</div>
      ) : (
        <div className={styles.edit}>{editWidget}</div>
      )}
      {summary && <div className={styles.summary}>{summary}</div>}
      <footer>{buttons}</footer>
    </section>
  );
}

export interface DialogButton {
  label: string;
  onTap: () => void;
  /** In place of the usual colour of the label. */
  color?: string;
  disable?: boolean;
}

/** The usual pair, or one button alone. */
export function DialogButtons({
  cancel,
  confirm,
}: {
  cancel?: DialogButton;
  confirm: DialogButton;
}) {
  const button = (
    { label, onTap, color, disable }: DialogButton,
    className: string | undefined,
  ) => (
    <button type="button" disabled={disable} onClick={() => onTap()}>
      <span className={className} style={{ color }}>
        {label}
      </span>
    </button>
  );
  return (
    <div className={styles.buttons}>
      {cancel && button(cancel, styles.cancel)}
      {button(confirm, styles.confirm)}
    </div>
  );
}
