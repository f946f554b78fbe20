import styles from '../kit/accessory/cards.module.css';
import { ImageUtil } from '../kit/image_util';

/** Stands on the cards of earbuds that are made together with the music service. */
export const MusicServiceLogo = () => (
  <img className={styles.logo} src={ImageUtil.loadPng('music_service_audio_logo')} alt="" />
);
