import { toLogical } from './keyboard_converter';
import { inForce, type KeyboardConfigures } from './keyboard_mapping_data';

/** Whether this is what the overlay draws, whichever order it has the keys in. */
export const isAsDrawn = (configures: KeyboardConfigures, drawn: KeyboardConfigures) =>
  isAlike(inOrder(configures), inOrder(drawn));

/** Whether something lies elsewhere than the overlay has it. */
export function isElsewhere(configures: KeyboardConfigures, drawn: KeyboardConfigures) {
  const [own, told] = [inForce(configures), inForce(drawn)];
  const places = [
    [own.rocker, told.rocker],
    [own.mouse, told.mouse],
    ...own.keyList.map((key) => [
      key,
      told.keyList.find(({ keyCode }) => keyCode.code === key.keyCode.code),
    ]),
  ];
  return places.some(
    ([one, other]) => one && other && !isAlike([one.x, one.y], [other.x, other.y]),
  );
}

const inOrder = ({ mappingList, ...others }: KeyboardConfigures) => ({
  ...others,
  mappingList: mappingList.map(({ keyList, ...areas }) => ({
    ...areas,
    keyList: keyList.toSorted((one, other) => one.keyCode.code - other.keyCode.code),
  })),
});

/** Whether both say the same, but for the rounding of places. */
function isAlike(one: unknown, other: unknown): boolean {
  if (typeof one === 'number') return toLogical(Math.abs(one - Number(other))) < 2;
  if (!(one instanceof Object && other instanceof Object)) return one === other;
  const [fields, others] = [new Map(Object.entries(one)), new Map(Object.entries(other))];
  const isSame = ([name, value]: [string, unknown]) => isAlike(value, others.get(name));
  return fields.size === others.size && [...fields].every(isSame);
}
