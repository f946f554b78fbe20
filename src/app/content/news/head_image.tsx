import styles from './head_image.module.css';

const NOTHING = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';

/** The picture of an article or a category: a grey ground until it is there, and if it never comes. */
export const HeadImage = ({ address }: { address?: string }) => (
  <img
    className={styles.image}
    src={address ?? NOTHING}
    alt=""
    loading="lazy"
    onError={({ currentTarget }) => {
      currentTarget.src = NOTHING;
    }}
  />
);
