import { useLayoutEffect, useRef } from 'preact/hooks';
import { SvgImage } from '../image_util';
import { showPopup, useClose } from '../navigation/navigation';
import { stageBox } from '../stage/stage_place';
import { placeMenu } from './place_menu';
import styles from './popup_menu.module.css';

export interface PopupMenuOptions {
  /** Read whenever the menu is drawn, so that they follow the language. */
  items: () => string[];
  /** The index of the marked item. */
  selected?: number;
  /** The element that the menu belongs to; without it the menu stands at the top right. */
  anchor?: Element | null;
  /** The least width in pixels; long texts make it wider. */
  width?: number;
  /** How the marked item looks: in the accent colour, or white on black. */
  mark?: 'accent' | 'dark';
  /** Has lower rows, and stands above its element. */
  isSmall?: boolean;
  /** A second button in one of the items. It closes the menu without a choice. */
  detail?: { item: number; label: string; icon: string; onTap: () => void };
}

/** Answers the index of the chosen item once the menu is closed, or undefined without a choice. */
export const showPopupMenu = (options: PopupMenuOptions) =>
  showPopup<number>(<PopupMenu {...options} />).closed;

function PopupMenu(props: PopupMenuOptions) {
  const { items, selected, anchor, width = 181, mark = 'accent', isSmall, detail } = props;
  const close = useClose<number>();
  const openDetail = () => {
    close();
    detail?.onTap();
  };
  const menu = useRef<HTMLUListElement>(null);
  useLayoutEffect(() => {
    const card = menu.current;
    const screen = card?.offsetParent;
    if (!card || !screen || !anchor) return;
    const place = () => {
      const room = { width: screen.clientWidth, height: screen.clientHeight };
      const { left, top } = placeMenu(stageBox(anchor), stageBox(card), room, isSmall);
      Object.assign(card.style, { left: `${left}px`, top: `${top}px`, right: 'auto' });
    };
    // It also runs at once, before the menu is seen.
    const turns = new ResizeObserver(place);
    turns.observe(screen);
    return () => turns.disconnect();
  }, [anchor, isSmall]);

  return (
    <ul
      ref={menu}
      className={`${styles.card} ${styles[mark]} ${isSmall ? styles.small : ''}`}
      style={{ minWidth: width }}
    >
      {items().map((label, index) => {
        const marked = index === selected;
        return (
          <li key={index} className={marked ? styles.marked : undefined}>
            <button type="button" aria-current={marked} onClick={() => close(index)}>
              {label}
              {marked && <SvgImage name="icon_selected" color="currentColor" size={20} />}
            </button>
            {index === detail?.item && (
              <button type="button" aria-label={detail.label} onClick={openDetail}>
                <SvgImage name={detail.icon} color="currentColor" size={20} />
              </button>
            )}
          </li>
        );
      })}
    </ul>
  );
}
