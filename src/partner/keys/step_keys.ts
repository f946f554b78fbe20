/** Of each, one at a time can be held: a stick and each axis of the arrows point one way. */
const directions = [
  [38, 39, 40, 41, 46, 47, 48, 49],
  [34, 35, 36, 37, 42, 43, 44, 45],
  [16, 17],
  [18, 19],
];

/** Whether one of these keys keeps another one from being held with them. */
export const isBlocked = (held: number[], key: number) =>
  !held.includes(key) &&
  directions.some((ways) => ways.includes(key) && ways.some((way) => held.includes(way)));

/** As many as a macro's step presses. */
const MOST = 4;

export function toggleStepKey(held: number[], key: number) {
  if (held.includes(key)) return held.filter((other) => other !== key);
  return held.length < MOST ? [...held, key] : held;
}
