import { files } from '../../../plugins/phone/files';
import { gallery } from '../../../plugins/phone/gallery';
import { permissions } from '../../../plugins/phone/permissions';
import { Log } from '../../kit/log';
import { addLayout } from '../../stored_games/layouts';
import type { MappedDevice } from '../../stored_games/rows';

const QUALITY = 50;

/** Lets the user pick a picture, and lays a new layout over it. Answers whether that was done. */
export async function addScreenshot(gameId: string, deviceType: MappedDevice) {
  if ((await permissions.request('storage')) !== 'granted') return false;
  const picked = await gallery.pickImage(QUALITY);
  if (!picked) return false;
  await addLayout(gameId, deviceType, await keepPicture(picked));
  // The layout is there, whether or not the phone lets go of the picture.
  await files.delete(picked).catch((error) => Log.i('ScreenShotDialog', error));
  return true;
}

/** Copies a picture to the app's documents, under its own name or one that is free. */
async function keepPicture(picked: string) {
  const folder = await files.documentsDirectory();
  const own = picked.slice(picked.lastIndexOf('/') + 1);
  let name = own;
  for (let copy = 2; await files.exists(`${folder}/${name}`); copy++) name = `${copy}_${own}`;
  await files.write(`${folder}/${name}`, await files.read(picked));
  return name;
}
