import { md5Of, openDeviceId } from './ciphers';
import { envelope, refusal, SUCCESS } from './envelope';
import { FILES, fileAt } from './files';

const CALLER = '2000005070';

const voices = [
  { id: 'kite_chan', title: 'Kite Chan 鸢鸢酱', description: 'Hello, Commander!' },
  { id: 'captain', title: 'Captain 舰长', description: 'All hands on deck.' },
  { id: 'bunny', title: 'Bunny 萌萌兔', description: 'Here comes the bunny!' },
];

/** The voice packs for the earbuds, with their archives and samples. */
export async function soundList(request: Request) {
  const header = (name: string) => request.headers.get(name) ?? '';
  if (header('VkAppID') !== CALLER) return refusal();
  openDeviceId(header('DeviceId'), CALLER, header('Model'));
  const { Page, Limit } = await request.json();
  const SoundList = voices.slice((Page - 1) * Limit, Page * Limit).map((voice, SoundType) => {
    const archive = `/voices/${voice.id}.zip`;
    const bytes = fileAt(archive) ?? new Uint8Array();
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
