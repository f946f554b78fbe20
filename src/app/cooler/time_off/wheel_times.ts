export const hourChoices = Array.from({ length: 13 }, (_, hour) => hour);

/** Coolers that take quarters of an hour run for half an hour at least. */
export function minuteChoices(hasQuarters: boolean, hours: number) {
  if (!hasQuarters) return [0, 30];
  return hours === 0 ? [30, 45] : [0, 15, 30, 45];
}

/** The last choice that isn't beyond the number, or else the first. */
export const choiceFor = (choices: number[], wanted: number) =>
  choices.findLast((choice) => choice <= wanted) ?? choices[0] ?? 0;

export const ROW = 57;

/** The row in the middle of a wheel, and the size of its letters: largest on the centre line. */
export function middleRow(scrolled: number) {
  const index = Math.max(0, Math.round(scrolled / ROW));
  return { index, fontSize: 26 - (2 / 7) * Math.abs(scrolled - index * ROW) };
}
