import { zipSync } from 'fflate';

const utf8 = (text: string) => new TextEncoder().encode(text);

export const zip = (entries: Record<string, Uint8Array>) =>
  zipSync(entries, { level: 0, mtime: new Date(2022, 5, 8) });

export function noise(length: number, seed: number) {
  let value = seed;
  return Uint8Array.from({ length }, () => {
    value = (value * 16807) % 0x7fffffff;
    return value;
  });
}

/** A package of the brand's, which the phone may install. */
export const signedPackage = (name: string, seed: number) =>
  image(`package ${name} signed by Varnel Kite`, seed, 400_000);

/** An image begins with its title, by which an accessory knows what it has been given. */
export function image(title: string, seed: number, length = 200_000) {
  const bytes = noise(length, seed);
  bytes.set(utf8(`${title}\n`));
  return bytes;
}

/** Fading tones of a fifth of a second, as a WAV file. */
export function melody(...frequencies: number[]) {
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
