import { useState } from 'preact/hooks';
import type { GameMapBt } from '../../games/data/game_map_bt';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import styles from './canvas.module.css';

/** What the accessory calls the control that a button stands for. */
export const labelOf = ({ sBttype = '' }: GameMapBt) =>
  sBttype.replace(/_bt$/, '').replaceAll('_', ' ').toUpperCase();

const badges: Record<string, string> = {
  type_press: '长',
  type_bodily: '体',
  type_continuous: '连',
};

function badgeOf({ advanceType = '', tapRelase, isMarcro, index }: GameMapBt) {
  if (advanceType === 'type_tap_release') return tapRelase ? '按' : '松';
  return badges[advanceType] ?? (isMarcro ? `${index}` : undefined);
}

/** A button's picture, with what the button does besides being tapped in its corner. */
export function ButtonImage({ button }: { button: GameMapBt }) {
  const { sBg, sInnermovebg, sBttype, advanceType, isMarcro } = button;
  const [isLost, setLost] = useState(!sBg);
  const badge = badgeOf(button);
  return (
    <>
      {isLost ? (
        <span className={styles.lost}>{labelOf(button)}</span>
      ) : (
        <img src={ImageUtil.loadSvg(sBg ?? '')} alt="" onError={() => setLost(true)} />
      )}
      {sBttype === 'rocker_bt' && sInnermovebg && (
        <SvgImage name={sInnermovebg} className={styles.knob} />
      )}
      {badge && (
        <span className={styles.badge} data-macro={isMarcro}>
          {badge}
        </span>
      )}
      {advanceType === 'type_vision_eye' && <SvgImage name="vision_eye" className={styles.badge} />}
    </>
  );
}
