/** The nearest value within the limits; where they contradict each other, the low one holds. */
export const between = (low: number, value: number, high: number) =>
  Math.max(low, Math.min(value, high));
