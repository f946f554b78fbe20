/*
 * Shows the colours of a light and lets a user edit the selected one. The colours belong to the
 * parent: each edit goes out through `onChanged` with its index and comes back as a prop. The
 * state here is only the selection and the colour that the wheel last knew, which tells an edit by
 * the wheel from one made elsewhere.
 */
import { CircleQuestionMark } from 'lucide-preact';
import { useState } from 'preact/hooks';
import {
  type Color,
  colorOf,
  colorToHexTriplet,
  cssOf,
  lightColorOf,
} from '../../../kit/colors/color';
import { ColorPickerView } from '../../../kit/colors/color_picker_view';
import { SingleMessageDialog } from '../../../kit/dialogs/single_message_dialog';
import { S } from '../../../text/s';
import styles from './color_section.module.css';
import { HexField } from './hex_field';

const WHITE = 0xffffff;

/** On a dark colour the whole wheel would be dark. */
const wheelStart = (color: Color) => {
  // Pure blue adds up to 255 and stays, while 0x500000 adds up to 80 and starts the wheel at
  // white.
  const { red, green, blue } = lightColorOf(color);
  return red + green + blue < 255 ? WHITE : color;
};

interface ColorSectionProps {
  colors: Color[];
  onChanged: (index: number, color: Color) => void;
}

/** The colours of a light, of which one at a time is changed by the wheel or by its digits. */
export function ColorSection({ colors, onChanged }: ColorSectionProps) {
  const [chosen, choose] = useState(0);
  // The list can become shorter than the last choice, and then the first colour counts as
  // selected.
  const selected = chosen < colors.length ? chosen : 0;
  const color = colors[selected] ?? WHITE;

  // The wheel stays where a finger has left it, and starts anew when the colour comes from elsewhere.
  const [wheel, setWheel] = useState({ color, selected, starts: 0 });
  // Setting state while drawing ends after one more pass, because the stored values then match.
  // The higher `starts` resets the wheel.
  if (wheel.color !== color || wheel.selected !== selected)
    setWheel({ color, selected, starts: wheel.starts + 1 });

  // The wheel's colour is noted along with the report, so that its return as a prop is no
  // difference and does not reset the wheel.
  const pick = (picked: Color) => {
    setWheel({ ...wheel, color: picked });
    onChanged(selected, picked);
  };
  return (
    <div className={styles.section}>
      <h2>{S.coolerLightEffectColorPick}</h2>
      <div className={styles.wheel}>
        <ColorPickerView
          wheelRadius={120}
          thumbRadius={5}
          resetToken={wheel.starts}
          initialColor={wheelStart(color)}
          onChanged={(light, isFinal) => isFinal && pick(colorOf(light))}
        />
      </div>
      <div className={styles.hex}>
        <strong>{S.hex_color}</strong>
        <button
          type="button"
          aria-label={S.hex_color_des_title}
          onClick={() => SingleMessageDialog.showDialog('hex_color_des_title', 'hex_color_des')}
        >
          <CircleQuestionMark size={18} />
        </button>
        <HexField key={selected} color={color} onChanged={(typed) => onChanged(selected, typed)} />
      </div>
      <ul>
        {colors.map((color, index) => (
          <li key={index}>
            <button type="button" aria-pressed={index === selected} onClick={() => choose(index)}>
              <i className={styles.swatch} style={{ background: cssOf(color) }} />#
              {colorToHexTriplet(color)}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
