import { showSheet, useClose } from '../shell/navigation';
import styles from './single_choice_dialog.module.css';

export const SingleChoiceDialog = {
  /** Answers the index of the chosen item, or undefined when the list is dismissed. */
  showDialog: (title: string, selectedIndex: number, items: string[], { height = 258 } = {}) =>
    showSheet<number>(
      <ChoiceSheet title={title} selectedIndex={selectedIndex} items={items} height={height} />,
    ).closed,
};

interface ChoiceSheetProps {
  title: string;
  selectedIndex: number;
  items: string[];
  height: number;
}

function ChoiceSheet({ title, selectedIndex, items, height }: ChoiceSheetProps) {
  const close = useClose<number>();
  return (
    <section className={styles.panel} style={{ height }}>
      <h2>{title}</h2>
      <div className={styles.list}>
        {items.map((item, index) => (
          <SingleChoiceItem
            key={item}
            text={item}
            selected={index === selectedIndex}
            onTap={() => close(index)}
          />
        ))}
      </div>
    </section>
  );
}

export interface ChoiceItemProps {
  text: string;
  selected: boolean;
  onTap: () => void;
  /** The mark at the right end and the text always black and bold. */
  markRight?: boolean;
}

/** One row of a list from which one entry is chosen. */
export function SingleChoiceItem({ text, selected, onTap, markRight = false }: ChoiceItemProps) {
  return (
    <button
      type="button"
      className={markRight ? styles.markRight : styles.item}
      aria-current={selected}
      onClick={onTap}
    >
      {text}
    </button>
  );
}
