const curveAt = (at: number) => ({
  modeb: at,
  yDivx: at + 1,
  speedORpt1x: at + 2,
  smootORpt1y: at + 3,
  curveORpt2x: at + 4,
  res0ORpt2y: at + 5,
});
const deadzoneAt = (at: number) => ({ center: at, side: at + 1 });

/** Where both forms of a record have a value. */
const places = {
  triggerMode: 9,
  triggerLeftDZ: deadzoneAt(10),
  triggerRightDZ: deadzoneAt(12),
  joystickCircleLimit: 14,
  stickTurn: 15,
  stickLeftDZ: deadzoneAt(16),
  stickRightDZ: deadzoneAt(18),
  stickLeftCurve: curveAt(20),
  stickRightCurve: curveAt(28),
  sensorMode: 36,
  sensorDir: 37,
  sensorRightKey0: 38,
  sensorRightKey1: 39,
  sensorRightKeyBit: 40,
  sensorRightCurve0: curveAt(44),
  sensorRightCurve1: curveAt(52),
  sensorRightCurve2: curveAt(60),
  sensorMin: 68,
  sensorSwitch: 69,
  turboKey: 81,
};
/** Four bytes, mostly a bit for each key. All others are single bytes. */
const wide = new Set(['sensorRightKeyBit', 'sensorSwitch', 'turboKey']);
export const isWide = (name: string) => wide.has(name);

export type StickCurve = ReturnType<typeof curveAt>;
/** In percent. */
export type Deadzone = ReturnType<typeof deadzoneAt>;
/** How sticks, triggers, motion and motors answer. */
export type GamepadParam30 = typeof places & { motorMax: number; motorMin: number };

const named = (group: string, part: string) =>
  group ? `${group}${part[0]?.toUpperCase()}${part.slice(1)}` : part;

/** All values with the names that they have when they don't stand in groups. */
export const flat = (values: object, group = ''): [name: string, value: number][] =>
  Object.entries(values).flatMap(([part, value]) => {
    const name = named(group, part);
    return typeof value === 'number' ? [[name, value]] : flat(value, name);
  });

/** Where a record has each value, by its flat name. */
export const placeOf = new Map(flat(places));

const fill = <Values extends object>(values: Values, read: (name: string) => number, group = '') =>
  Object.fromEntries(
    Object.entries(values).map(([part, value]): [string, unknown] => {
      const name = named(group, part);
      return [part, typeof value === 'number' ? read(name) : fill(value, read, name)];
    }),
  ) as Values;

/** Reads each value by its flat name. */
export const readParam = (read: (name: string) => number) => fill(places, read);
