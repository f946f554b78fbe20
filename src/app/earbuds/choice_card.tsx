import styles from './choice_card.module.css';
import { ChoiceRow, type ChoiceRowProps } from './choice_row';

/** A setting in a card of its own, which opens the menu of all values. */
export const ChoiceCard = (row: ChoiceRowProps) => (
  <section className={styles.card}>
    <ChoiceRow mark="dark" {...row} />
  </section>
);
