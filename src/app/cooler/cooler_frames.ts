/** Byte 1 of every frame. */
export const Group = {
  light: 1,
  fanMode: 2,
  firmware: 4,
  fanLevel: 5,
  temperature: 6,
  timeOff: 8,
  log: 10,
  power: 11,
} as const;

/** A frame of the cooler: its length, group, operation and a zero, then the payload. */
export const coolerFrame = (group: number, operation: number, ...payload: number[]) => [
  payload.length + 4,
  group,
  operation,
  0,
  ...payload,
];
