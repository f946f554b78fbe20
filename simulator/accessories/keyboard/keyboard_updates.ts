import type { Update } from '../../backends/publications';

/** One for each bank: the keyboard runs from the other one meanwhile. */
export const keyboardUpdates: Update[] = [
  { target: 'keyboard_b', version: 'K105', file: 'keyboard_b.bin' },
  { target: 'keyboard_a', version: 'K107', file: 'keyboard_a.bin' },
];
