import { expect, test } from 'vitest';
import { placeOn } from './stage_place';

const phone = { left: 10, top: 20, width: 390, height: 844 };

test.each([
  { where: 'top left', turned: false, finger: [10, 20], place: [0, 0] },
  { where: 'bottom right', turned: false, finger: [400, 864], place: [390, 844] },
  { where: 'top left', turned: true, finger: [10, 864], place: [0, 0] },
  { where: 'top right', turned: true, finger: [10, 20], place: [844, 0] },
  { where: 'bottom right', turned: true, finger: [400, 20], place: [844, 390] },
])('a finger at the $where of a stage (turned: $turned) is found there', (row) => {
  const [x = 0, y = 0] = row.finger;
  expect(Object.values(placeOn(phone, row.turned, { x, y }))).toEqual(row.place);
});
