import type { FanSection } from './cooler_types';

/** The choice that a fan mode belongs to; none while the mode is not known (-1). */
export const chosenFan = ({ choices }: FanSection, fanMode: number) =>
  fanMode === -1
    ? undefined
    : choices.find(({ mode, includes }) => mode === fanMode || includes?.(fanMode));

/** On the card, modes that no choice sets belong to the first. */
export const selectedTile = ({ choices }: FanSection, fanMode: number) =>
  Math.max(
    0,
    choices.findIndex(({ mode }) => mode === fanMode),
  );

/** What a tap on a tile sets; nothing where it would take back the level of the slider. */
export function fanModeToSend(fan: FanSection, fanMode: number, tile: number) {
  if (fan.look === 'slider' && tile === selectedTile(fan, fanMode)) return undefined;
  return fan.choices[tile]?.mode;
}
