import { useState } from 'preact/hooks';
import styles from './head_image.module.css';

const NOTHING = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';

/**
 * The picture of an article or a category: a grey ground until it is there. One that didn't come is
 * tried again when its article is read anew.
 */
export function HeadImage({ of }: { of: { HeadImg?: string } }) {
  const [failed, setFailed] = useState<object>();
  return (
    <img
      className={styles.image}
      src={(of !== failed && of.HeadImg) || NOTHING}
      alt=""
      loading="lazy"
      onError={() => setFailed(of)}
    />
  );
}
