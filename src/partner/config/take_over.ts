import { GamepadSet30 } from '../record/gamepad_set30';

const M1 = 23;
const M4 = 26;

/** Takes over what can be set at the pad itself, while the configuration is being edited. */
export function takeOver(set: GamepadSet30, record: readonly number[]) {
  const told = new GamepadSet30(record);
  if (told.map.length !== set.map.length) return;
  const { sensorMode, sensorRightKeyBit, stickLeftDZ, stickRightDZ, turboKey } = told.pa;
  Object.assign(set.pa, { sensorMode, sensorRightKeyBit, stickLeftDZ, stickRightDZ, turboKey });
  set.map = set.map.map((target, key) => (key >= M1 && key <= M4 ? (told.map[key] ?? 0) : target));
  set.mapKeys = told.mapKeys;
}
