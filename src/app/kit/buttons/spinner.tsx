import { LoaderCircle } from 'lucide-preact';
import styles from './spinner.module.css';

/** Turns while something is going on. */
export const Spinner = ({ size = 24 }: { size?: number }) => (
  <LoaderCircle size={size} className={styles.spinner} aria-hidden />
);
