/** The minutes that each option stands for. Behind them stands the one for any other time. */
export const optionTimes = [0, 30, 60, 120, 180];
const CUSTOM = optionTimes.length;

/** The option that a time belongs to; `chosen` was chosen last, perhaps in vain. */
export function optionOf(minutes: number, chosen: number) {
  const option = optionTimes.indexOf(minutes);
  return option === -1 || (chosen === CUSTOM && minutes > 0) ? CUSTOM : option;
}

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
