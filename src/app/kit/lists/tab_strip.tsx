import styles from './tab_strip.module.css';

interface TabStripProps {
  labels: string[];
  current: number;
  onSelect: (index: number) => void;
}

/** The names of pages that lie side by side; those that find no room are scrolled to. */
export const TabStrip = ({ labels, current, onSelect }: TabStripProps) => (
  <nav className={styles.tabs}>
    {labels.map((label, index) => (
      <button
        key={index}
        type="button"
        aria-current={index === current}
        onClick={() => onSelect(index)}
      >
        {label}
      </button>
    ))}
  </nav>
);
