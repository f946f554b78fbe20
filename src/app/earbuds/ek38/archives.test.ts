import { createHash } from 'node:crypto';
import { zipSync } from 'fflate';
import { beforeEach, expect, test, vi } from 'vitest';
import { serveAiroha } from '../../../../simulator/accessories/ek38/airoha';
import { Ek38Earbuds } from '../../../../simulator/accessories/ek38/ek38_earbuds';
import { serveClassicBluetooth } from '../../../../simulator/phone/classic_bluetooth';
import { createPhone } from '../../../../simulator/phone/create_phone';
import { pause } from '../../../../simulator/phone/pause';
import type { SimulatedPhone } from '../../../../simulator/phone/simulated_phone';
import { connectHost } from '../../../plugins/channel';
import { files } from '../../../plugins/phone/files';
import { plumageAiroha } from '../../../plugins/plumage_airoha/plumage_airoha';
import { showErrorToast } from '../../kit/dialogs/toast';
import { StorageManager } from '../../kit/storage_manager';
import { showDownloadInstall } from '../../update/download_install_dialog';
import type { SoundBean } from '../../web/tws_repository';
import { showRofsInstallDialog } from '../voice/show_rofs_install_dialog';
import './tws_earphone_link';
import { TwsEarphoneModel } from './tws_earphone_model';

vi.mock('../../kit/dialogs/toast');

const VOICE = 9;
const IN_EAR = 7;
const FileUrl = 'https://files.example/voices/captain.zip?v=2';

let phone: SimulatedPhone;
let earbuds: Ek38Earbuds;
let otherPair: Ek38Earbuds;
let model: TwsEarphoneModel;

beforeEach(async () => {
  vi.useFakeTimers();
  vi.mocked(showErrorToast).mockClear();
  StorageManager.applicationDocumentsDirectory = '/documents';
  phone = createPhone();
  connectHost(phone);
  earbuds = new Ek38Earbuds();
  otherPair = new Ek38Earbuds(undefined, '38:00:00:00:00:02');
  otherPair.inReach.next(false);
  serveClassicBluetooth(phone, [earbuds, otherPair]);
  serveAiroha(phone, [earbuds, otherPair]);
  model = new TwsEarphoneModel();
  await vi.advanceTimersByTimeAsync(4000);
});

const voice = (type: number) => new TextEncoder().encode(`EK38 voice ${type}\n`);
const companion = Uint8Array.of(1);
const captain = { 'pack/ek38_voice.bin': voice(2), 'pack/ek38_voice.nvr': companion };

/** Lets every download bring the same. */
const serve = (archive?: Uint8Array) =>
  phone.serve('phone/http', {
    async download({ path }: { path: string }) {
      if (!archive) return { status: 404 };
      await phone.disk.change(path, () => archive);
      return { status: 200 };
    },
  });

/** Waits for the end of an installation; answers it, and what a toast says of it. */
async function endOf(installation: Promise<boolean>) {
  await vi.advanceTimersByTimeAsync(130_000);
  const end = await Promise.race([installation, 'still running']);
  return [end, vi.mocked(showErrorToast).mock.lastCall?.[0]];
}

/** Installs an archive with these entries. */
function install(entries: Record<string, Uint8Array> | undefined, pack: SoundBean = {}) {
  const archive = entries && zipSync(entries);
  serve(archive);
  const FileMd5 = archive && createHash('md5').update(archive).digest('hex').toUpperCase();
  return endOf(showRofsInstallDialog({ FileUrl, FileMd5, ...pack }, model));
}

test.each([
  ['in a folder', captain],
  ['under its other name', { 'ek38_default_voice.bin': voice(2), 'ek38_voice.nvr': companion }],
  ['beside images of single earbuds', { ...captain, 'ek38_voice_left.bin': voice(1) }],
  ['last of several', { 'ek38_default_voice.bin': voice(1), ...captain }],
])('the earbuds take the voice that lies %s', async (_, entries) => {
  expect(await install(entries)).toEqual([true, undefined]);
  expect(earbuds.read(VOICE)).toEqual([2]);
  for (const name of Object.keys(entries))
    expect(await files.exists(`/documents/firmwares/${name}`)).toBe(true);
});

const { 'pack/ek38_voice.bin': _, ...voiceless } = captain;
const notDownloaded = 'Failed to download the firmware package';
const notUnpacked = 'Failed to decompress the file';

test.each<[string, string | undefined, Parameters<typeof install>, (() => void)?]>([
  ['is not there', notDownloaded, [undefined]],
  ['has no address', notDownloaded, [captain, { FileUrl: undefined }]],
  ['would replace its folder', notDownloaded, [captain, { FileUrl: 'https://files.example/..' }]],
  ['differs from its digest', notDownloaded, [captain, { FileMd5: '0'.repeat(32) }]],
  ['holds no voice', notUnpacked, [voiceless]],
  ['holds half of a voice', notUnpacked, [{ 'ek38_voice.bin': voice(2) }]],
  [
    'leads out of its folder',
    notUnpacked,
    [{ '../ek38_voice.bin': voice(2), '/ek38_voice.bin': voice(2), 'ek38_voice.nvr': companion }],
  ],
  ['finds no earbuds', 'Disconnect', [captain], () => earbuds.inReach.next(false)],
  [
    'is refused',
    undefined,
    [captain],
    () => {
      earbuds.transfers = 'fail';
    },
  ],
  [
    'loses the earbuds on its way',
    undefined,
    [captain],
    () => setTimeout(() => earbuds.inReach.next(false), 2000),
  ],
  [
    'gets no further answer',
    undefined,
    [captain],
    () => {
      earbuds.transfers = 'fallSilent';
    },
  ],
])('a pack that %s leaves the earbuds as they were', async (_, message, pack, prepare) => {
  prepare?.();
  expect(await install(...pack)).toEqual([false, message]);
  expect(earbuds.read(VOICE)).toEqual([1]);

  earbuds.inReach.next(false);
  expect(model.state).toBe('DISCONNECTED');
  earbuds.inReach.next(true);
  await vi.advanceTimersByTimeAsync(4000);
  model.changeCheckInsert(0);
  await vi.advanceTimersByTimeAsync(200);
  expect(earbuds.read(IN_EAR)).toEqual([0]);
});

test.each([
  ['it is downloaded', 'captain.zip'],
  ['it is unpacked', 'ek38_voice.bin'],
])('a pack doesn’t reach another pair that comes while %s', async (_, name) => {
  const change = phone.disk.change.bind(phone.disk);
  vi.spyOn(phone.disk, 'change').mockImplementation(async (path, make) => {
    if (path.includes(name)) otherPair.inReach.next(true);
    await pause(500);
    return change(path, make);
  });
  expect(await install(captain)).toEqual([false, 'Disconnect']);
  expect([earbuds.read(VOICE), otherPair.read(VOICE)]).toEqual([[1], [1]]);
});

const part = (text: string) => new TextEncoder().encode(text);

test.each<[string[], string[]?]>([
  [
    ['a/left.bin', 'a/right.bin', 'a/voice.bin'],
    ['a/left.bin', 'a/right.bin', 'a/voice.bin'],
  ],
  [
    ['left', 'right', 'voice_right', 'voice', 'right_left'],
    ['right_left', 'voice_right', 'voice'],
  ],
  [['left', 'right', 'Voice']],
  [['left', 'right', '../voice', '/voice']],
  [[]],
])('of the firmware %j the earbuds get %j', async (names, images) => {
  serve(zipSync(Object.fromEntries(names.map((name) => [name, part(name)]))));
  const fota = vi.spyOn(plumageAiroha, 'fota').mockClear();
  Object.assign(model, { updateData: { FileUrl }, hasNewFirmware: true });
  const end = await endOf(showDownloadInstall(model));
  const paths = images?.map((name) => `/documents/firmwares/${name}`);
  expect(fota.mock.calls).toEqual(paths ? [[earbuds.address, ...paths]] : []);
  expect(end).toEqual(images ? [true, undefined] : [false, notUnpacked]);
  expect(await files.exists('/documents/voice')).toBe(false);
});

test.each<[string, (archive: Uint8Array) => Uint8Array]>([
  ['cut off', (archive) => archive.subarray(0, -30)],
  // The first file begins behind its header and its name.
  ['changed by a bit', (archive) => archive.with(34, (archive[34] ?? 0) ^ 1)],
])('an archive that is %s is not unpacked', async (_, damage) => {
  const images = { left: part('left'), right: part('right'), voice: part('voice') };
  serve(damage(zipSync(images, { level: 0 })));
  Object.assign(model, { updateData: { FileUrl }, hasNewFirmware: true });
  expect(await endOf(showDownloadInstall(model))).toEqual([false, notUnpacked]);
  expect(model.state).toBe('CONNECTED');
});
