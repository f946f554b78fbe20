import { ImageUtil } from '../image_util';
import styles from './vk_loading_widget.module.css';

/** A spinner in the middle of the page that holds it. The page below stays usable. */
export const VkLoadingWidget = ({ loading }: { loading: boolean }) => (
  <div className={styles.layer} role="status">
    {loading && <img src={ImageUtil.loadGif('animation_refresh_circle')} alt="" />}
  </div>
);
