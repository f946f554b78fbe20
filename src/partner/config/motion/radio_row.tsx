import styles from './motion.module.css';

interface RadioRowProps {
  title: string;
  /** Rows of the same group share one choice. */
  group: string;
  choices: [value: number, label: string][];
  value: number;
  onChosen: (value: number) => void;
}

/** A few choices of which one holds. */
export const RadioRow = ({ title, group, choices, value, onChosen }: RadioRowProps) => (
  <fieldset className={styles.radios}>
    <legend>{title}</legend>
    {choices.map(([one, label]) => (
      <label key={one}>
        {label}
        <input type="radio" name={group} checked={one === value} onChange={() => onChosen(one)} />
      </label>
    ))}
  </fieldset>
);
