/** The names of the keys that aren't told by their place in the table. */
const others: Record<number, string> = {
  41: 'Esc',
  43: 'Tab',
  44: 'space',
  53: '~',
  57: 'Caps',
  224: 'Ctl',
  225: 'Shift',
  226: 'Alt',
  240: 'mouse_left',
  241: 'mouse_right',
  243: 'side_bottom',
  244: 'side_top',
};

/** What the app calls a key of the keyboard or the mouse. */
export function nameOfKey(code: number) {
  if (code >= 4 && code < 30) return String.fromCharCode(code - 4 + 'A'.charCodeAt(0));
  if (code >= 30 && code < 36) return `${code - 29}`;
  if (code >= 36 && code < 40) return `G${code - 35}`;
  if (code >= 58 && code < 63) return `F${code - 57}`;
  return others[code] ?? `${code}`;
}

/** Pictures that aren't named after their key. */
const pictures: Record<string, string> = {
  '~': 'wave',
  Caps: 'cap',
  Ctl: 'ctr',
  mouse_roller: 'mouse_scroll',
};

export const pictureOfKey = (name: string) =>
  pictures[name] ?? (/^\d$/.test(name) ? `num${name}` : name.toLowerCase());
