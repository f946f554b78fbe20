import { S } from '../../text/s';
import { SvgImage } from '../image_util';
import styles from './more_button.module.css';
import { showPopupMenu } from './popup_menu';

interface MoreButtonProps {
  /** Read whenever the menu is drawn, so that they follow the language. */
  items: () => string[];
  onChosen: (index: number) => void;
}

/** Stands at the right end of a page's bar, and opens a menu under it. */
export function MoreButton({ items, onChosen }: MoreButtonProps) {
  const openMenu = async () => {
    const chosen = await showPopupMenu({ items });
    if (chosen !== undefined) onChosen(chosen);
  };
  return (
    <button type="button" className={styles.more} aria-label={S.moreTitle} onClick={openMenu}>
      <SvgImage name="icon_more" />
    </button>
  );
}
