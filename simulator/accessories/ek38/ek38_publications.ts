/*
 * Makes what the simulated backends publish for the EK38: a firmware archive and three voices,
 * each with an archive and a melody. Paths lead to functions, so contents are made when one is
 * called.
 */
import { image, melody, noise, zip } from '../../backends/make_files';
import type { Publications } from '../../backends/publications';
import { ek38Update } from './ek38_update';

const title = `EK38 firmware ${ek38Update.version}`;

const firmware = () =>
  zip({
    'ek38_left.bin': image(title, 3),
    'ek38_right.bin': image(title, 4),
    'ek38_voice.bin': noise(100_000, 5),
  });

/**
 * The sound type shifts the numbers that both files are made with: captain, type 1, gets 8 and 12.
 */
const voicePack = (soundType: number) =>
  zip({
    'voice/ek38_voice.bin': image(`EK38 voice ${soundType}`, 7 + soundType),
    'voice/ek38_voice.nvr': noise(4000, 11 + soundType),
  });

/**
 * The id of a voice is also the name of its .zip and .wav, so they have to change together.
 */
export default {
  files: {
    [`/updates/${ek38Update.file}`]: firmware,
    '/voices/kite_chan.zip': () => voicePack(0),
    '/voices/kite_chan.wav': () => melody(523, 659, 784),
    '/voices/captain.zip': () => voicePack(1),
    '/voices/captain.wav': () => melody(262, 262, 392),
    '/voices/bunny.zip': () => voicePack(2),
    '/voices/bunny.wav': () => melody(784, 988, 784, 1175),
  },
  voices: [
    { id: 'kite_chan', title: 'Kite Chan 鸢鸢酱', description: 'Hello, Commander!' },
    { id: 'captain', title: 'Captain 舰长', description: 'All hands on deck.' },
    { id: 'bunny', title: 'Bunny 萌萌兔', description: 'Here comes the bunny!' },
  ],
} satisfies Publications;
