/*
 * Drives a simulated phone through the app's own plugin wrappers, to check when an overlay may
 * show and which lifecycle events a game causes. The calls run in sequence on one phone, and later
 * expectations build on the state that earlier steps left.
 */
import { firstValueFrom, Subject } from 'rxjs';
import { expect, test } from 'vitest';
import { connectHost } from '../../src/plugins/channel';
import { FloatingWindow } from '../../src/plugins/floating_window/floating_window';
import { FloatingWindowGamePad } from '../../src/plugins/floating_window/floating_window_game_pad';
import { system } from '../../src/plugins/phone/system';
import { createPhone } from './create_phone';

test('a game stands before the app, with the overlay that may, until the user comes back', async () => {
  const phone = createPhone();
  connectHost(phone);
  const comesBack = new Subject<void>();
  // The phone's default front never ends a game, so this one lets the subject decide when the user
  // returns.
  phone.front = { ...phone.front, play: () => firstValueFrom(comesBack) };
  const states: string[] = [];
  system.lifecycle.subscribe((state) => states.push(state));

  expect(await FloatingWindow.startApp('com.example.harbourlights')).toBe(false);
  expect(states).toEqual([]);
  const [game] = await FloatingWindow.installedGames();
  expect(await FloatingWindow.startApp(game?.packageName ?? '')).toBe(true);
  expect(states).toEqual(['paused']);

  expect(await FloatingWindowGamePad.showGamePadFloatingWindow()).toBe(false);
  phone.change({ overlayPermission: true });
  expect(await FloatingWindowGamePad.showGamePadFloatingWindow()).toBe(true);
  comesBack.next();
  // The return is handled after awaited promises, so the second event isn't there yet when next()
  // comes back.
  await expect.poll(() => states).toEqual(['paused', 'resumed']);
  expect(await FloatingWindowGamePad.showGamePadFloatingWindow()).toBe(false);
});
