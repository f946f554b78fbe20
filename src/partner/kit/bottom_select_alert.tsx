import { ChevronRight } from 'lucide-preact';
import { showSheet, useClose } from '../../app/kit/navigation/navigation';
import styles from './bottom_select_alert.module.css';

interface SelectOptions {
  title?: () => string;
  /** Read whenever the list is drawn, so that they follow the language. */
  items: () => string[];
  /** The index of the marked item. */
  selected?: number;
}

/** Answers the index of the chosen item, or undefined when the sheet is dismissed. */
export const showBottomSelectAlert = (options: SelectOptions) =>
  showSheet<number>(<SelectSheet {...options} />).closed;

function SelectSheet({ title, items, selected }: SelectOptions) {
  const close = useClose<number>();
  return (
    <section className={styles.sheet}>
      {title && <h2>{title()}</h2>}
      {items().map((text, index) => (
        <button
          key={index}
          type="button"
          aria-current={index === selected}
          onClick={() => close(index)}
        >
          <ChevronRight size={20} />
          {text}
        </button>
      ))}
    </section>
  );
}
