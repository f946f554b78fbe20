/** The fan mode at each position of the slider. */
const fanModes = [100, 100, 84, 80, 75, 64];

export const fanModeAt = (position: number) => fanModes[Math.trunc(position)] ?? 100;

/** Modes that the slider doesn't set stand at 1, and an unknown one (-1) at 0. */
export const positionOf = (fanMode: number) =>
  fanMode === -1 ? 0 : Math.max(1, fanModes.lastIndexOf(fanMode));
