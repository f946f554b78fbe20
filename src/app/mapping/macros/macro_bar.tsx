import { ArrowLeft } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { back } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import styles from './macro_pages.module.css';

interface MacroBarProps {
  title: string;
  children?: ComponentChildren;
}

/** Lies over the canvas of a macro, and pales while a finger is on that. */
export const MacroBar = ({ title, children }: MacroBarProps) => (
  <header className={styles.bar}>
    <button type="button" aria-label={S.goBack} onClick={back}>
      <span>
        <ArrowLeft size={18} />
      </span>
    </button>
    <h1>{title}</h1>
    {children}
  </header>
);

interface SaveButtonProps {
  disabled: boolean;
  onTap(): void;
}

export const SaveButton = ({ disabled, onTap }: SaveButtonProps) => (
  <button type="button" className={styles.save} disabled={disabled} onClick={onTap}>
    <span>{S.advanceDialogSave}</span>
  </button>
);
