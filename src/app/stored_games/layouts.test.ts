import { expect, test, vi } from 'vitest';
import {
  addLayout,
  changeLayout,
  chooseLayout,
  deleteLayout,
  layoutInUse,
  layoutsOf,
  setUpGame,
} from './layouts';
import { SqlDatabaseHelp } from './sql_database_help';
import { buttonsOf } from './templates';

test.each([
  ['com.tencent.tmgp.cf', 'gamepad', 'defaultGamePad', 'images/default_cf_image.png'],
  ['com.example.kiteking', 'keyboard', 'defaultKeyboardConfig', 'images/gamebg.png'],
] as const)(
  '%s gets its first %s layout once, also after a visit that was cut short',
  async (...row) => {
    const [game, device, templateName, bgPath] = row;
    const { gameConfigurePorvider } = await SqlDatabaseHelp.getInstance();
    await gameConfigurePorvider.insert({ gameId: game, deviceType: device });
    await Promise.all([setUpGame(game, device), setUpGame(game, device)]);
    const [template] = await layoutsOf(templateName, device);
    const { configureMapBtList } = template ?? {};
    expect(await layoutsOf(game, device)).toMatchObject([
      { bgPath, configureMapBtList, enable: true, check: true },
    ]);
    expect(await gameConfigurePorvider.selectGameConfigure(game, device)).toHaveLength(1);
  },
);

test('of several layouts one is in use, whichever was added or chosen last', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(1000);
  const game = 'com.example.lanternrace';
  const used = async () =>
    (await layoutsOf(game, 'gamepad')).map(({ bgPath, enable }) => [bgPath, enable]);
  await setUpGame(game, 'gamepad');
  await addLayout(game, 'gamepad', 'a.png');
  await addLayout(game, 'gamepad', 'b.png');
  expect((await used()).map(([, enable]) => enable)).toEqual([true, false, false]);
  const [, a, first] = await layoutsOf(game, 'gamepad');
  if (!a || !first) throw new Error('Layouts are missing');
  await chooseLayout(a);
  expect(await used()).toEqual([
    ['b.png', false],
    ['a.png', true],
    ['images/gamebg.png', false],
  ]);
  await deleteLayout(first);
  await setUpGame(game, 'gamepad');
  expect(await used()).toEqual([
    ['b.png', false],
    ['a.png', true],
  ]);
});

test('changes that begin at once all stay, also while another layout is put to use', async () => {
  const game = 'com.example.tidalrun';
  await setUpGame(game, 'keyboard');
  const first = await layoutInUse(game, 'keyboard');
  if (!first) throw new Error('No layout is in use');
  const add = (sName: string) => changeLayout(first, (buttons) => [...buttons, { sName }]);
  await Promise.all([add('V'), addLayout(game, 'keyboard', 'new.png'), add('B')]);
  const [added, changed] = await layoutsOf(game, 'keyboard');
  expect(added).toMatchObject({ bgPath: 'new.png', enable: true });
  expect(await layoutInUse(game, 'keyboard')).toEqual(added);
  expect(changed).toMatchObject({ enable: false, check: false });
  expect(changed && buttonsOf(changed).slice(-2)).toEqual([{ sName: 'V' }, { sName: 'B' }]);
  const gone = deleteLayout(first);
  await expect(add('N')).rejects.toThrow('gone');
  await gone;
});
