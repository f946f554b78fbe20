import { Spinner } from './spinner';
import styles from './vk_loading_widget.module.css';

/** A spinner in the middle of the page that holds it. The page below stays usable. */
export const VkLoadingWidget = ({ loading }: { loading: boolean }) => (
  <div className={styles.layer} role="status">
    {loading && <Spinner size={36} />}
  </div>
);
