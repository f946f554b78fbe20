import { ChevronRight } from 'lucide-preact';
import { ImageUtil } from '../image_util';
import styles from './more_item_view.module.css';

interface MoreItemProps {
  title: string;
  /** A red dot left of the arrow: something new waits behind it. */
  isReddot?: boolean;
  /** The name of a picture before the title. */
  icon?: string;
  fontSize?: number;
  onTap: () => void;
}

/** A card that leads somewhere. */
export const MoreItemView = ({ title, isReddot, icon, fontSize = 17, onTap }: MoreItemProps) => (
  <button type="button" className={styles.card} style={{ fontSize }} onClick={() => onTap()}>
    {icon && <img src={ImageUtil.loadPng(icon)} alt="" />}
    <span>{title}</span>
    {isReddot && <i />}
    <ChevronRight size={18} color="#0000007f" />
  </button>
);

/** Parts a list of cards. */
export const MoreLineView = () => <hr className={styles.line} />;
