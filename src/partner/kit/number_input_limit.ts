/** A text field's content, and where its selection begins. */
export interface Edit {
  text: string;
  caret: number;
}

const DIGITS = '0123456789';
const MAX_VALUE = 32000;

/** Whether a number field takes a change. */
export function isAllowed(old: Edit, next: Edit) {
  if (next.text.length <= old.text.length) return true;
  if (!DIGITS.includes(next.text.slice(old.caret, next.caret))) return false;
  if (!old.text) return true;
  const addsZero = old.text.startsWith('0') && next.text.startsWith('0');
  return Number(next.text) <= MAX_VALUE && !addsZero;
}

/** What the field's text stands for; without a number it is `otherwise`. */
export const numberOf = (text: string, otherwise: number) =>
  /^\d+$/.test(text) ? Math.min(MAX_VALUE, Number(text)) : otherwise;
