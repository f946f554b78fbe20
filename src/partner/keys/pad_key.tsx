import { SvgImage } from '../../app/kit/image_util';
import { gamepadBleModel } from '../gamepad_ble_model';
import { gamePadKeyName, isSwitchModel, keyBoardKeyName } from '../pad/definitions';

const glyphs: Record<number, string> = {
  10: 'pad_select',
  11: 'pad_start',
  16: 'pad_up',
  17: 'pad_down',
  18: 'pad_left',
  19: 'pad_right',
};
const switchGlyphs: typeof glyphs = { ...glyphs, 10: 'test_select', 11: 'test_start' };

/** The keyboard's arrows, by those of a pad. */
const arrows: Record<number, number> = { 16: 82, 17: 81, 18: 80, 19: 79 };

/** The name of a key as it can be said: those of the arrows are signs. A key without a name has its number. */
export const spokenName = (id: number) =>
  keyBoardKeyName(arrows[id] ?? 0) || (gamePadKeyName(id) ?? `${id}`);

/** What stands on a key of the pad, in the colour of the words around it. */
export function PadKey({ id }: { id: number }) {
  const glyph = (isSwitchModel(gamepadBleModel().curDevice) ? switchGlyphs : glyphs)[id];
  const name = spokenName(id);
  return glyph ? <SvgImage name={glyph} color="currentColor" size={20} alt={name} /> : name;
}
