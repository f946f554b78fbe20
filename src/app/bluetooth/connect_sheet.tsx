import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Spinner } from '../kit/buttons/spinner';
import { ImageUtil, SvgImage } from '../kit/image_util';
import { S } from '../text/s';
import styles from './connect_sheet.module.css';

interface ConnectSheetProps {
  title: string;
  picture: string;
  /** What is known of the accessory, in place of its picture. */
  detail?: ComponentChildren;
  /** How far the connection is, and what to do next. */
  status: ComponentChildren;
  /** Stands on the green ground of the music service. */
  isCoBranded?: boolean;
  /** Carries the music service's logo over its picture. */
  hasLogo?: boolean;
  onClose: () => void;
}

/** The panel in which the user follows an accessory from the search to its connection. */
export const ConnectSheet = (props: ConnectSheetProps) => (
  <section className={props.isCoBranded ? styles.coBranded : styles.sheet}>
    <h2>{props.title}</h2>
    {!props.isCoBranded && (
      <button
        type="button"
        className={styles.close}
        aria-label={S.closeSheet}
        onClick={props.onClose}
      >
        <SvgImage name="close" size={24} />
      </button>
    )}
    {props.detail || (
      <>
        {props.hasLogo && <img src={ImageUtil.loadPng('music_service_logo')} alt="" />}
        <img className={styles.picture} src={ImageUtil.loadPng(props.picture)} alt="" />
      </>
    )}
    <div className={styles.status} role="status">
      {props.status}
    </div>
  </section>
);

export const Progress = ({ text }: { text: string }) => (
  <p>
    <Spinner size={20} />
    {text}
  </p>
);

/** Whether there was an attempt to connect since the last search that the user saw. */
export function useHasTried(isTrying: boolean, isSearching: boolean) {
  const [hasTried, setHasTried] = useState(false);
  if ((isTrying || isSearching) && hasTried !== isTrying) setHasTried(isTrying);
  return hasTried;
}
