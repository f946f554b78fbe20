import { useLayoutEffect, useRef } from 'preact/hooks';
import { type MessageKey, S } from '../../text/s';
import { SvgImage } from '../image_util';
import { showSheet, useClose } from '../navigation/navigation';
import styles from './single_choice_dialog.module.css';

export const SingleChoiceDialog = {
  /**
   * Answers the index of the chosen item, or undefined when the list is dismissed. The items are
   * read whenever the list is drawn, so that they follow the language.
   */
  showDialog: (
    title: MessageKey,
    selectedIndex: number,
    items: () => string[],
    { height = 258 } = {},
  ) =>
    showSheet<number>(
      <ChoiceSheet title={title} selectedIndex={selectedIndex} items={items} height={height} />,
    ).closed,
};

interface ChoiceSheetProps {
  title: MessageKey;
  selectedIndex: number;
  items: () => string[];
  height: number;
}

function ChoiceSheet({ title, selectedIndex, items, height }: ChoiceSheetProps) {
  const close = useClose<number>();
  const list = useRef<HTMLUListElement>(null);
  useLayoutEffect(() => {
    const selected = list.current?.children[selectedIndex] as HTMLElement | undefined;
    if (selected) list.current?.scrollTo({ top: selected.offsetTop - selected.offsetHeight });
  }, [selectedIndex]);

  return (
    <section className={styles.panel} style={{ height }}>
      <h2>{S[title]}</h2>
      <ul ref={list}>
        {items().map((text, index) => (
          <li key={index}>
            <SingleChoiceItem
              text={text}
              selected={index === selectedIndex}
              onTap={() => close(index)}
            />
          </li>
        ))}
      </ul>
    </section>
  );
}

interface ChoiceItemProps {
  text: string;
  selected: boolean;
  onTap: () => void;
}

/** One row of a list from which one entry is chosen. */
export const SingleChoiceItem = ({ text, selected, onTap }: ChoiceItemProps) => (
  <button type="button" className={styles.item} aria-current={selected} onClick={() => onTap()}>
    <span>{selected && <SvgImage name="selected" />}</span>
    {text}
  </button>
);

/** One row of a list from which one entry is chosen, in bold and with its mark at the end. */
export const TimeColosSingleChoiceItem = ({ text, selected, onTap }: ChoiceItemProps) => (
  <button type="button" className={styles.timeItem} aria-current={selected} onClick={() => onTap()}>
    {text}
    {selected && <SvgImage name="selected" />}
  </button>
);
