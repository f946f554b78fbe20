import { files } from '../../plugins/phone/files';
import { crc16 } from '../bluetooth/crc16';
import { lowFirst, lowFirstAt } from '../bluetooth/two_bytes';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { pause } from '../kit/pause';
import { Command, keyboardFrames } from './keyboard_frames';
import type { KeyboardConnection, KeyboardLink } from './keyboard_link';

const START = [0x01, 0x51, 0x02, 0x0c, 0x0c];
const STOP = [0x04, 0xa2, 0x01, 0x01];
const AFTER_START = 30;
const BLOCK = 16;
/** The keyboard may still object to the last block. */
const LAST_WORD_TIME = 500;
/** How often a keyboard is asked in one connection to run its new image. */
const TRIES = 3;

/** Both images answer with these bytes, each with letters of its own. */
const imageAnswers = [65, 66].map((letter) => `14,0,124,${Array(4).fill(letter)}`);

const withCrc = (bytes: number[]) => [...bytes, ...lowFirst(crc16(bytes))];

/** Brings a firmware into the keyboard, which holds two and runs the other one meanwhile. */
export class KeyboardOta {
  private running = false;
  /** The version that a keyboard holds but has not run yet. */
  private flashedVersion = '';
  /** The keyboard that holds that version: any other one has nothing else to run. */
  private holder?: string;

  constructor(private readonly link: KeyboardLink) {}

  /** Answers whether the keyboard has got the image in a file. Always ends, and never rejects. */
  async startOta(path: string, onProgress: (percent: number) => void) {
    const { connection, model } = this.link;
    if (this.running || !connection) return false;
    this.running = true;
    const { KeyWords = '' } = model.updateData ?? {};
    const holder = model.device?.remoteId;
    try {
      const image = await files.read(path);
      Log.i('KeyboardOta', 'keyboard_ota_start');
      // What lay in the bank is written over from now on.
      this.flashedVersion = '';
      await connection.alone(() => transfer(connection, image, onProgress));
      Log.i('KeyboardOta', 'keyboardOtaPackage_ over');
      this.flashedVersion = KeyWords;
      this.holder = holder;
      return true;
    } catch (error) {
      Log.i('KeyboardOta', `startOTA : ${error}`);
      return false;
    } finally {
      this.running = false;
    }
  }

  /** Lets the keyboard run a newer firmware that it was given before. Answers whether it will. */
  async startNewImage(connection: KeyboardConnection) {
    const { flashedVersion } = this;
    const { firmwareVer, device } = this.link.model;
    if (device?.remoteId !== this.holder) return false;
    const isNewer =
      flashedVersion.length === 4 &&
      flashedVersion.slice(0, 2) === firmwareVer.slice(0, 2) &&
      Number(flashedVersion.slice(2)) > Number(firmwareVer.slice(2));
    if (!isNewer) this.flashedVersion = '';
    for (let tries = 1; isNewer && tries <= TRIES && !connection.closed; tries++)
      try {
        Log.i('KeyboardModel', 'sendMCU');
        await connection.ask({
          frames: keyboardFrames(Command.runNewImage),
          from: 'image',
          isReply: (bytes) => imageAnswers.includes(`${bytes.subarray(1)}`),
        });
        // A keyboard that can't run it would restart for ever.
        this.flashedVersion = '';
        return true;
      } catch (error) {
        Log.i('KeyboardOta', `startNewImage : ${error}`);
        await pause(restAfter(tries));
      }
    return false;
  }
}

async function transfer(
  connection: KeyboardConnection,
  image: Uint8Array,
  onProgress: (percent: number) => void,
) {
  const end = 4 * lowFirstAt(image, 6);
  if (end < BLOCK || end > image.length) throw new Error('No image of a keyboard');
  const sum = crc16(image.subarray(BLOCK, end));
  let isStopped = false;
  const stops = connection.told('imageBlocks').subscribe((bytes) => {
    isStopped ||= `${bytes}` === `${STOP}`;
  });
  const goOn = async (step: Promise<unknown>) => {
    await step;
    if (isStopped) throw new Error('The keyboard has stopped it');
  };
  try {
    await goOn(connection.write('image', START));
    await pause(AFTER_START);
    await goOn(connection.write('image', [...image.subarray(4, 12), ...lowFirst(sum), 0, 0]));
    for (let offset = 0; offset + BLOCK <= image.length; offset += BLOCK) {
      const block = [...lowFirst(offset / BLOCK), ...image.subarray(offset, offset + BLOCK)];
      await goOn(connection.write('imageBlocks', withCrc(block), { withoutResponse: true }));
      onProgress(Math.trunc(((offset + BLOCK) * 100) / image.length));
    }
    await goOn(pause(LAST_WORD_TIME));
  } finally {
    stops.unsubscribe();
  }
}
