/** Bit 7 of a battery's byte says something else. */
const level = (byte = 0) => byte & 0x7f;

/** The levels of both earbuds and their case, which they also advertise. */
export const batteriesIn = ([left, right, box]: ArrayLike<number> & Iterable<number>) => ({
  leftBattery: level(left),
  rightBattery: level(right),
  boxBattery: level(box),
});

export const isDongle = (link?: number) => link === 2;
