import { openGuide } from '../../content/guides/open_guide';
import { SvgImage } from '../../kit/image_util';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import styles from './device_home_page.module.css';

/** Leads to the guide of the gamepad or of the keyboard. */
export const CardUserGuide = ({ kind }: { kind: VKDeviceType }) => (
  <section className={styles.service}>
    <button type="button" onClick={() => openGuide(kind === 'GAME_PAD' ? kind : 'KEYBOARD')}>
      <span className={styles.guide}>
        <SvgImage name="user_guide" color="#000000cc" size={24} />
        {S.userGuide}
      </span>
      <SvgImage name="more" color="#00000066" />
    </button>
  </section>
);
