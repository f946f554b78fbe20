import styles from './installation_view.module.css';

interface InstallationViewProps {
  title: string;
  text?: string;
  /** In percent. */
  progress: number;
  /** Room for the longest text, so that the sheet keeps its height. */
  lines: number;
}

/** How an installation goes, on a sheet of its own. */
export function InstallationView({ title, text, progress, lines }: InstallationViewProps) {
  return (
    <section className={styles.sheet}>
      <h2>{title}</h2>
      <p role="status" style={{ minHeight: `${lines}lh` }}>
        {text}
      </p>
      <div className={styles.percent}>{progress} %</div>
      <progress value={progress} max={100} aria-label={title} />
    </section>
  );
}
