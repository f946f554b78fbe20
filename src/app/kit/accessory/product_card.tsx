import { ChevronRight } from 'lucide-preact';
import type { ComponentChildren } from 'preact';
import { ImageUtil, SvgImage } from '../image_util';
import styles from './cards.module.css';

interface ProductCardProps {
  picture: string;
  title: string;
  titleSvgIcon?: string;
  subtitle: string;
  topLeft?: ComponentChildren;
  onTap: () => void;
}

/** An accessory as a large picture over its name. */
export const ProductCard = (props: ProductCardProps) => (
  <article
    className={styles.productCard}
    style={{ backgroundImage: `url(${ImageUtil.loadPng('home_product_image_mask')})` }}
  >
    <img className={styles.product} src={ImageUtil.loadPng(props.picture)} alt="" />
    {props.topLeft && <div className={styles.topLeft}>{props.topLeft}</div>}
    <button type="button" className={styles.open} onClick={props.onTap}>
      <strong>
        {props.title}
        {props.titleSvgIcon && <SvgImage name={props.titleSvgIcon} size="calc(20 * var(--w))" />}
      </strong>
      <small>{props.subtitle}</small>
      <ChevronRight />
    </button>
  </article>
);
