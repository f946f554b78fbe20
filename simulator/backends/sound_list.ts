/*
 * Lists the voice packs one page at a time, for one known caller whose device id can be decrypted.
 * Size and MD5 are computed from the library's archive itself, so they describe the bytes that the
 * file service sends for the same path.
 */
import { md5Of, openDeviceId } from './ciphers';
import { envelope, refusal, SUCCESS } from './envelope';
import { FILES, type Library } from './library';
import type { Switches } from './switches';

const CALLER = '2000005070';

/** The voice packs for the earbuds, with their archives and samples. */
export async function soundList(request: Request, _: Switches, library: Library) {
  const header = (name: string) => request.headers.get(name) ?? '';
  if (header('VkAppID') !== CALLER) return refusal();
  openDeviceId(header('DeviceId'), CALLER, header('Model'));
  const { Page, Limit } = await request.json();
  // Pages count from 1: page 2 with a limit of 10 takes the places 10 to 19. SoundType is the
  // place within the page and starts again at 0 on each.
  const SoundList = library.voices
    .slice((Page - 1) * Limit, Page * Limit)
    .map((voice, SoundType) => {
      const archive = `/voices/${voice.id}.zip`;
      // A voice without an archive is still listed, with the size "0".
      const bytes = library.fileAt(archive) ?? new Uint8Array();
      return {
        ID: voice.id,
        SoundType,
        Title: voice.title,
        Description: voice.description,
        FileSize: String(bytes.length),
        FileMd5: md5Of(bytes),
        VideoUrl: `${FILES}/voices/${voice.id}.wav`,
        FileUrl: FILES + archive,
      };
    });
  return envelope(SUCCESS, { SoundList });
}
