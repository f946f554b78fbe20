import { framesUnderFinger } from './finger_frames.mjs';
import { runOnGames } from './games_file.mjs';

const BUTTONS = 40;
const GAME = 'com.example.game1000';

/** The frames while a finger drags one of 40 buttons of a layout. Begins on the gamepad's list of games. */
export async function measureDrag(browser, page, devtools, runs) {
  await openLayout(page);
  const button = page.getByRole('button', { name: 'BUTTON 20', exact: true }).last();
  const times = [];
  while (times.length < runs) {
    const { x, y, width, height } = await button.boundingBox();
    const placeAt = (time) => ({
      x: x + width / 2 + 60 * Math.sin(time / 300),
      y: y + height / 2 + 60 * Math.sin(time / 200),
    });
    times.push(await framesUnderFinger(browser, page, devtools, placeAt));
  }
  return times;
}

/** Keeps a layout of so many buttons, and opens it. */
async function openLayout(page) {
  const gameMapBtList = Array.from({ length: BUTTONS }, (_, index) => ({
    sName: `button ${index}`,
    _btType: `button_${index}`,
    _advanceType: 'type_ordinary',
    bg: 'btn_lt_normal',
    _dxScale: (0.5 + (index % 10)) / 11,
    dYScale: (0.8 + Math.floor(index / 10)) / 5,
    _widthScale: 0.06,
    _heightScale: 0.13,
  }));
  const layout = JSON.stringify({ gameMapBtList });
  await runOnGames(page, "insert into GameConfigure (gameId, deviceType) values (?, 'gamepad')", [
    GAME,
  ]);
  await runOnGames(
    page,
    `insert into GameBtConfigure
    (parentGameId, deviceType, gameBtConfigureName, configureMapBtList, bgPath, enable, btCheck)
    values (?, 'gamepad', '40', ?, 'images/gamebg.png', 'true', 'true')`,
    [GAME, layout],
  );
  await page.getByRole('button', { name: /^Game 1000/ }).click();
  await page.getByRole('button', { name: 'Configure', exact: true }).click();
  await page.getByRole('button', { name: 'Finish', exact: true }).waitFor();
  await page.waitForTimeout(500);
}
