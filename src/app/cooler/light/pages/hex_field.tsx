/*
 * Lets a colour be typed as six hexadecimal digits. Typing changes only the local text; the colour
 * is reported when the field loses focus, and Enter merely causes that. The text is stored with
 * the colour it was typed for, so a colour from elsewhere replaces it.
 */
import type { TargetedEvent, TargetedKeyboardEvent } from 'preact';
import { useState } from 'preact/hooks';
import { type Color, colorToHexTriplet, cssOf } from '../../../kit/colors/color';
import { showErrorToast } from '../../../kit/dialogs/toast';
import { S } from '../../../text/s';
import { coolerModel } from '../../cooler_model';
import styles from './color_section.module.css';

const LENGTH = 6;
/**
 * Also cleans pasted text: "#ff 80" becomes "ff80".
 */
const digitsOf = (text: string) => text.replace(/[^0-9a-f]/gi, '');

interface HexFieldProps {
  color: Color;
  onChanged: (color: Color) => void;
}

/** A colour as six digits. What is half typed stays until it is completed or the colour changes. */
export function HexField({ color, onChanged }: HexFieldProps) {
  const [typed, setTyped] = useState<{ text: string; color: Color }>();
  const text = typed?.color === color ? typed.text : colorToHexTriplet(color);

  const type = ({ currentTarget: input }: TargetedEvent<HTMLInputElement>) => {
    const digits = digitsOf(input.value);
    // A full field refuses further digits instead of pushing out the last one. A longer paste into
    // an unfinished text is cut to its first six.
    const isFull = digits.length > LENGTH && text.length === LENGTH;
    const next = isFull ? text : digits.slice(0, LENGTH);
    if (next !== input.value) {
      // Corrected here, the text keeps its caret; drawn anew, it would lose it.
      const behind = digitsOf(input.value.slice(input.selectionEnd ?? 0)).length;
      // Counted from the end, because characters may have vanished before the caret. For "12g34"
      // with the caret after the g, two digits lie behind it, so it lands at 4 - 2 = 2 in "1234".
      const caret = Math.max(0, next.length - behind);
      input.value = next;
      input.setSelectionRange(caret, caret);
    }
    setTyped({ text: next, color });
  };
  const finish = ({ key, currentTarget }: TargetedKeyboardEvent<HTMLInputElement>) => {
    if (key !== 'Enter') return;
    if (text.length === LENGTH) currentTarget.blur();
    else showErrorToast(S.hex_color_input_tips);
  };
  const leave = () => {
    // Whatever follows, the field returns to showing the colour. `text` still holds what was typed
    // during this drawing.
    setTyped(undefined);
    if (!coolerModel().isConnected) return;
    const next = Number.parseInt(text, 16);
    // The length must be tested first, since "ff" would also parse, as 255.
    if (text.length !== LENGTH) showErrorToast(S.hex_color_input_tips);
    else if (next !== color) onChanged(next);
  };
  return (
    <label>
      <i className={styles.swatch} style={{ background: cssOf(color) }} />#
      <input
        aria-label={S.hex_color}
        value={text}
        autoCapitalize="characters"
        autoComplete="off"
        autoCorrect="off"
        spellcheck={false}
        enterKeyHint="done"
        onInput={type}
        onKeyDown={finish}
        onBlur={leave}
      />
    </label>
  );
}
