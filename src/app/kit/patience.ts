/**
 * Milliseconds after which a command that was lined up counts as unanswered, where its accessory has
 * no time of its own. What is asked by `GattConnection.ask()` has less.
 */
export const LONGEST_SILENCE = 10_000;

const FIRST = 500;
const LONGEST = 16_000;

/**
 * Milliseconds that whatever has failed so often in a row rests before it is tried again: the more
 * often, the longer.
 */
export const restAfter = (failures: number) => Math.min(LONGEST, FIRST * 2 ** (failures - 1));
