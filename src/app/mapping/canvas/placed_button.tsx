import { Eye } from 'lucide-preact';
import type { ButtonHTMLAttributes } from 'preact';
import { useState } from 'preact/hooks';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { boxOf, centreOf } from '../../stored_games/button_places';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { type MessageKey, S } from '../../text/s';
import styles from './canvas.module.css';

/** What the accessory calls the control that a button stands for. */
const labelOf = ({ sBttype = '' }: GameMapBt) =>
  sBttype.replace(/_bt$/, '').replaceAll('_', ' ').toUpperCase();

/** Where a button stands, in shares of the canvas, so that it keeps its place on one that grows. */
function placeOf(button: GameMapBt) {
  const { canvas } = InitDBData;
  const box = boxOf(button, canvas);
  const { x, y } = centreOf(box);
  return {
    left: `${(100 * x) / canvas.width}%`,
    top: `${(100 * y) / canvas.height}%`,
    height: `${(100 * box.height) / canvas.height}%`,
    fontSize: `${(22 * box.height) / canvas.height}cqh`,
  };
}

/** A button of a layout on its canvas; what it does with fingers is up to its owner. */
export const PlacedButton = ({
  button,
  ...attributes
}: { button: GameMapBt } & ButtonHTMLAttributes) => (
  <button
    type="button"
    className={styles.button}
    style={placeOf(button)}
    aria-label={labelOf(button)}
    data-taken={button.disable}
    {...attributes}
  >
    <Picture button={button} />
    {button.sBttype === 'rocker_bt' && button.sInnermovebg && (
      <SvgImage name={button.sInnermovebg} className={styles.knob} />
    )}
    <Badge button={button} />
  </button>
);

function Picture({ button }: { button: GameMapBt }) {
  const { sBg = '' } = button;
  const [isLost, setLost] = useState(!sBg);
  if (isLost) return <span className={styles.lost}>{labelOf(button)}</span>;
  return <img src={ImageUtil.loadSvg(sBg)} alt="" onError={() => setLost(true)} />;
}

const badges: Record<string, MessageKey> = {
  type_press: 'badgeLong',
  type_bodily: 'badgeGyro',
  type_continuous: 'badgeContinuous',
};

/** What the button does besides being tapped, or its number in a macro. */
function Badge({
  button: { advanceType = '', tapRelase, isMarcro, index },
}: {
  button: GameMapBt;
}) {
  if (advanceType === 'type_vision_eye')
    return (
      <span className={styles.eye}>
        <Eye size="100%" />
      </span>
    );
  const half = tapRelase ? 'badgePress' : 'badgeRelease';
  const word = advanceType === 'type_tap_release' ? half : badges[advanceType];
  const text = word ? S[word] : isMarcro && index;
  return text ? (
    <span className={styles.badge} data-macro={isMarcro}>
      {text}
    </span>
  ) : null;
}
