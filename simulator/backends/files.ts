import { zipSync } from 'fflate';
import { type Switches, updates } from './switches';

/** Where all files lie that the services speak of. */
export const FILES = 'https://files.kitehangar.example';

const ek38Firmware = `EK38 firmware ${updates['Tws-Earphone-EK38'].version}`;

/** The coolers' images, each for the target under which it is offered. */
const coolerImages = Object.entries(updates)
  .filter(([, { file }]) => file.endsWith('.bin'))
  .map(([target, { version, file }], index) => [
    `/updates/${file}`,
    () => image(`${target} ${version}`, 20 + index, 20_000),
  ]);

const makers: Record<string, () => Uint8Array> = {
  ...Object.fromEntries(coolerImages),
  '/updates/kite_hangar.apk': () => noise(400_000, 1),
  '/updates/kite_hangar_oversea.apk': () => noise(400_000, 2),
  '/updates/ek38.zip': () =>
    zip({
      'ek38_left.bin': image(ek38Firmware, 3),
      'ek38_right.bin': image(ek38Firmware, 4),
      'ek38_voice.bin': noise(100_000, 5),
    }),
  '/voices/kite_chan.zip': () => voicePack(0),
  '/voices/kite_chan.wav': () => melody(523, 659, 784),
  '/voices/captain.zip': () => voicePack(1),
  '/voices/captain.wav': () => melody(262, 262, 392),
  '/voices/bunny.zip': () => voicePack(2),
  '/voices/bunny.wav': () => melody(784, 988, 784, 1175),
  '/documents/questions.json': () => utf8(JSON.stringify(questions)),
};
const made = new Map<string, Uint8Array>();

/** Files are made when they are first asked for. */
export function fileAt(path: string) {
  const file = made.get(path) ?? makers[path]?.();
  if (file) made.set(path, file);
  return file;
}

export async function files(request: Request, switches: Switches) {
  if (switches.files === 'refuses') return new Response(null, { status: 403 });
  const file = fileAt(new URL(request.url).pathname);
  return file ? new Response(new Uint8Array(file)) : new Response(null, { status: 404 });
}

const utf8 = (text: string) => new TextEncoder().encode(text);

const zip = (entries: Record<string, Uint8Array>) =>
  zipSync(entries, { level: 0, mtime: new Date(2022, 5, 8) });

function noise(length: number, seed: number) {
  let value = seed;
  return Uint8Array.from({ length }, () => {
    value = (value * 16807) % 0x7fffffff;
    return value;
  });
}

/** An image begins with its title, by which an accessory knows what it has been given. */
function image(title: string, seed: number, length = 200_000) {
  const bytes = noise(length, seed);
  bytes.set(utf8(`${title}\n`));
  return bytes;
}

const voicePack = (soundType: number) =>
  zip({
    'voice/ek38_voice.bin': image(`EK38 voice ${soundType}`, 7 + soundType),
    'voice/ek38_voice.nvr': noise(4000, 11 + soundType),
  });

/** Fading tones of a fifth of a second, as a WAV file. */
function melody(...frequencies: number[]) {
  const RATE = 8000;
  const LENGTH = RATE / 5;
  const samples = frequencies.flatMap((frequency) =>
    Array.from(
      { length: LENGTH },
      (_, at) => 128 + 90 * (1 - at / LENGTH) * Math.sin((2 * Math.PI * frequency * at) / RATE),
    ),
  );
  const number = (value: number) => new Uint8Array(Uint32Array.of(value).buffer);
  return Uint8Array.from([
    ...utf8('RIFF'),
    ...number(36 + samples.length),
    ...utf8('WAVEfmt '),
    ...number(16),
    ...[1, 0, 1, 0],
    ...number(RATE),
    ...number(RATE),
    ...[1, 0, 8, 0],
    ...utf8('data'),
    ...number(samples.length),
    ...samples,
  ]);
}

const questions = {
  categoryList: [
    {
      VKDeviceType: 2,
      deviceName: 'Earbuds',
      problemSummary: 'Connection, touch and prompt voice',
      problemList: [
        {
          problemTitle: 'The earbuds are not found',
          problemDetail: 'Put both earbuds into the case, open the lid and search again.',
          isHotProblem: true,
        },
        {
          problemTitle: 'A new prompt voice cannot be installed',
          problemDetail: 'Charge both earbuds to 20 % or more and keep them out of the case.',
          isHotProblem: false,
        },
      ],
    },
    {
      VKDeviceType: 3,
      deviceName: 'Coolers',
      problemSummary: 'Power and cooling',
      problemList: [
        {
          problemTitle: 'The cooler is weak',
          problemDetail: 'Use the charger and the cable that came with the cooler.',
          isHotProblem: true,
        },
      ],
    },
  ],
};
