/*
 * Checks how accessories gather around a phone: which come at once, which wait for the first scan,
 * and whether the list of accessories and the files of their updates are complete. The accessories
 * load asynchronously, so the first test polls with comes, while others await lookAround.
 */
import { expect, test, vi } from 'vitest';
import { Library } from '../backends/library';
import { createPhone } from '../phone/create_phone';
import { accessories } from './accessories';
import { surround } from './surround';

/** Each accessory's code loads first, which takes long on a busy machine. */
const comes = (check: () => void) => vi.waitFor(check, 50_000);

test('paired accessories come with the phone, the others when it first looks for somebody', async () => {
  const phone = createPhone();
  const connections: unknown[] = [];
  phone.events('bluetooth_serial/deviceState').subscribe((device) => connections.push(device));
  surround(phone);
  const name = 'Varnel Kite Tonelet';
  await comes(() => expect(connections).toMatchObject([{ name, isConnected: true }]));
  expect(phone.accessories).toMatchObject([{ name }]);
  await phone.invoke('bluetooth_le/methods', 'startScan');
  await comes(() => expect(phone.accessories.length).toBeGreaterThan(1));
  await phone.lookAround(); // until the last has come
});

test('every accessory is listed', async () => {
  // Looks one folder deep, where a default export that is a function counts as an accessory's
  // meet. Others, such as the object in vu40_publications, are passed over.
  const files = import.meta.glob(['./*/*.ts', '!**/*.test.ts'], { import: 'default', eager: true });
  const listed = await Promise.all(Object.values(accessories).map((load) => load()));
  const meets: unknown[] = listed.map((main) => main.default);
  const forgotten = Object.keys(files).filter(
    (path) => typeof files[path] === 'function' && !meets.includes(files[path]),
  );
  expect(forgotten).toEqual([]);
});

test('the file of every update can be had', async () => {
  const phone = createPhone();
  surround(phone);
  await phone.lookAround();
  const library = await Library.of(phone.accessories);
  // An update counts as missing if the library has no file at its path.
  const missing = library.updates.filter(({ file }) => !library.fileAt(`/updates/${file}`));
  expect(missing).toEqual([]);
});
