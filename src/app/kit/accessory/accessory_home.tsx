import type { ComponentChildren } from 'preact';
import { S } from '../../text/s';
import { ImageUtil, SvgImage } from '../image_util';
import styles from './accessory_home.module.css';

interface AccessoryHomeProps {
  picture: string;
  /** The picture of what comes with it. */
  companion?: string;
  /** In the upper corners of the picture. */
  topLeft?: ComponentChildren;
  topRight?: ComponentChildren;
  onDoubleTap?: () => void;
  /** The switch under the picture. */
  modes?: ComponentChildren;
  name: string;
  /** What stands on the panel under the name, such as `AccessoryRow`s. */
  children: ComponentChildren;
}

/** What fills the home page of an accessory. It stands in an `AccessoryPage`. */
export const AccessoryHome = (props: AccessoryHomeProps) => (
  <>
    {/* biome-ignore lint/a11y/noStaticElementInteractions: for support, not for the user */}
    <div className={styles.picture} onDblClick={props.onDoubleTap}>
      <img src={ImageUtil.loadPng(props.picture)} alt="" />
      {props.companion && (
        <img className={styles.companion} src={ImageUtil.loadPng(props.companion)} alt="" />
      )}
      <div className={styles.topLeft}>{props.topLeft}</div>
      <div className={styles.topRight}>{props.topRight}</div>
    </div>
    <div className={styles.modes}>{props.modes}</div>
    <div className={styles.panel}>
      <h2>{props.name}</h2>
      {props.children}
    </div>
  </>
);

interface ConnectionButtonProps {
  isConnected: boolean;
  onTap: () => void;
}

/** Stands under the rows, and connects the accessory or lets it go. */
export const ConnectionButton = ({ isConnected, onTap }: ConnectionButtonProps) => (
  <button
    type="button"
    className={isConnected ? styles.disconnect : styles.connect}
    onClick={() => onTap()}
  >
    {isConnected ? S.disconnect : S.connect}
  </button>
);

interface AccessoryRowProps {
  title: string;
  /** A red dot beside the value. */
  hasNews?: boolean;
  /** The row leads to a page, which an arrow tells. */
  isLink?: boolean;
  disable?: boolean;
  /** Without it the row only shows something, or holds a control of its own. */
  onTap?: () => void;
  onDoubleTap?: () => void;
  /** At the right end. */
  children?: ComponentChildren;
}

export function AccessoryRow(props: AccessoryRowProps) {
  const { title, hasNews, isLink, disable, onTap, onDoubleTap, children } = props;
  const content = (
    <>
      <strong>{title}</strong>
      {hasNews && <i className={styles.news} />}
      {children}
      {isLink && <SvgImage name="arrow_right" />}
    </>
  );
  if (!onTap) return <div className={styles.row}>{content}</div>;
  return (
    <button
      type="button"
      className={styles.row}
      disabled={disable}
      onClick={() => onTap()}
      onDblClick={onDoubleTap}
    >
      {content}
    </button>
  );
}
