import { type GameMapBt, newGameMapBt } from './game_map_bt';

/** It stays in its layout, but is neither drawn nor played. */
export const isThrown = ({ advanceType }: GameMapBt) => advanceType === 'type_null';

/** How many buttons a control has, a pair counting once, and none that was thrown away. */
export const countOf = (buttons: GameMapBt[], { sBttype }: GameMapBt) =>
  new Set(
    buttons
      .filter((button) => button.sBttype === sBttype && !isThrown(button))
      .map(({ tapReleaseSourceId }) => tapReleaseSourceId),
  ).size;

/** Another button for the same control, in the same place, that can join the others of its layout. */
export function copyOf<Button extends GameMapBt>(
  source: Button,
  buttons: GameMapBt[],
  own: GameMapBt = {},
): Button {
  const ids = buttons.map(({ tapReleaseSourceId = 0 }) => tapReleaseSourceId);
  const names = new Set(buttons.map(({ sName }) => sName));
  let number = countOf(buttons, source) + 1;
  while (names.has(`${source.sName}${number}`)) number++;
  return {
    ...source,
    ...newGameMapBt(),
    sName: `${source.sName}${number}`,
    sIscopy: true,
    tapReleaseSourceId: 1 + Math.max(...ids),
    ...own,
  };
}
