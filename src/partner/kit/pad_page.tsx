import { CircleQuestionMark } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { WhiteAppBar, type WhiteAppBarProps } from '../../app/kit/lists/white_app_bar';
import { showContentDialog } from './dialog_card';
import styles from './pad_page.module.css';

interface PadPageProps extends WhiteAppBarProps {
  /** Cards, one below the other. */
  children: ComponentChildren;
}

/** A page about a pad. Its bar takes what every bar takes, such as an action at the right end. */
export const PadPage = ({ children, ...bar }: PadPageProps) => (
  <main className={styles.page}>
    <WhiteAppBar backgroundColor="#f6f6f6" {...bar} />
    <Cards>{children}</Cards>
  </main>
);

/** Cards, one below the other. */
export const Cards = ({ children }: { children: ComponentChildren }) => (
  <div className={styles.content}>{children}</div>
);

interface ConfigBackgroundProps {
  /** Its styles win over those of the card. */
  className?: string;
  children: ComponentChildren;
}

/** The white card on which rows, sliders and editors stand. */
export const ConfigBackground = ({ className = '', children }: ConfigBackgroundProps) => (
  <section className={`${styles.card} ${className}`}>{children}</section>
);

interface TextTitleProps {
  text: () => string;
  /** Explains the setting, behind a question mark. */
  help?: () => string;
}

/** The small caption of a setting. */
export const TextTitle = ({ text, help }: TextTitleProps) => (
  <h2 className={styles.title}>
    {text()}
    {help && (
      <button
        type="button"
        aria-label={`${text()} ?`}
        onClick={() => showContentDialog(text, help)}
      >
        <CircleQuestionMark size={16} />
      </button>
    )}
  </h2>
);
