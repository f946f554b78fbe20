/** Numbers of two bytes: some accessories write the low byte first, others the high one. */
export const lowFirst = (value: number) => [value & 0xff, (value >> 8) & 0xff];
export const highFirst = (value: number) => [(value >> 8) & 0xff, value & 0xff];

export const lowFirstAt = (bytes: ArrayLike<number>, at: number) =>
  (bytes[at] ?? 0) | ((bytes[at + 1] ?? 0) << 8);
export const highFirstAt = (bytes: ArrayLike<number>, at: number) =>
  ((bytes[at] ?? 0) << 8) | (bytes[at + 1] ?? 0);
