import { useState } from 'preact/hooks';
import { type MessageKey, S } from '../../text/s';
import { useRedraw } from '../change_notifier';
import { SvgImage } from '../image_util';
import { type Color, cssOf } from './color';
import styles from './color_piece_widget.module.css';

interface ColorPieceWidgetProps {
  /** How many colours the light takes. */
  colorModel: 'FULL_COLOR' | 'ONE_COLOR' | 'TWO_COLOR' | 'THREE_COLOR' | 'COLORFUL';
  /** The owner's own list: a tap changes it. */
  selectedColors?: Color[];
  /** Runs with every tap, also with one that changes nothing. */
  onChanged?: (colors: Color[]) => void;
  /** Three large pieces, or five small ones. */
  type?: 1 | 2;
}

/** `shown` is what a screen makes of the light's colour. */
const pieces: { name: MessageKey; color: Color; shown?: Color }[] = [
  { name: 'red', color: 0xff0000 },
  { name: 'green', color: 0x00ff00 },
  { name: 'blue', color: 0x0000ff },
  { name: 'pink', color: 0xff00ff, shown: 0xfc4cab },
  { name: 'lightBlue', color: 0x00ffff, shown: 0x00f0ff },
];

/** A row of colours to choose from. */
export function ColorPieceWidget({
  colorModel,
  selectedColors,
  onChanged,
  type = 1,
}: ColorPieceWidgetProps) {
  const [own] = useState<Color[]>([]);
  const redraw = useRedraw();
  const colors = selectedColors ?? own;
  const tap = (color: Color) => {
    addColor(colors, color, colorModel);
    redraw();
    onChanged?.(colors);
  };
  return (
    <div className={styles.row}>
      {pieces.slice(0, type === 1 ? 3 : 5).map(({ name, color, shown = color }) => (
        <button
          key={name}
          type="button"
          className={`${styles.piece} ${type === 1 ? '' : styles.small}`}
          style={{ background: cssOf(shown) }}
          aria-label={S[name]}
          aria-pressed={colors.includes(color)}
          onClick={() => tap(color)}
        >
          {colors.includes(color) && <SvgImage name="check_color" />}
        </button>
      ))}
    </div>
  );
}

/** Of one or two colours the newest stay, of three the first; a colourful light has its own. */
export function addColor(
  colors: Color[],
  color: Color,
  colorModel: ColorPieceWidgetProps['colorModel'],
) {
  if (colors.includes(color) || colorModel === 'COLORFUL') return;
  if (colorModel === 'THREE_COLOR') {
    if (colors.length < 3) colors.push(color);
    return;
  }
  const kept = colorModel === 'TWO_COLOR' ? colors.slice(-1) : [];
  colors.splice(0, colors.length, ...kept, color);
}
