import { isSound, remainderOf } from '../remainder';
import { lowFirstAt } from '../two_bytes';

const START = '1,81,2,12,12';
const STOP = [4, 0xa2, 1, 1];
const HEADER = 12;
const BLOCK = 20;
const TITLE_AT = 16;

/** Takes an image for the bank that doesn't run. The first fault ends the transfer. */
export class ImageReceiver {
  /** What became of the last transfer, in words. */
  course = 'none';
  private header?: Uint8Array;
  private blocks: Uint8Array[] = [];

  constructor(
    private readonly stop: (frame: number[]) => void,
    /** Is given the title of a whole image; answers what is wrong with it. */
    private readonly install: (title: string) => string | undefined,
  ) {}

  /** Takes the start and the header. */
  begin(bytes: Uint8Array, objection?: string) {
    this.header = undefined;
    this.blocks = [];
    if (objection) this.fail(objection);
    else if (`${bytes}` === START) this.course = 'started';
    else if (bytes.length === HEADER) this.header = bytes;
    else this.fail('unknown start');
  }

  receive(bytes: Uint8Array) {
    const { header, blocks } = this;
    if (!header) return;
    const isNext = bytes.length === BLOCK && lowFirstAt(bytes, 0) === blocks.length;
    if (!isNext || !isSound(bytes)) return this.fail(`block ${blocks.length} damaged`);
    blocks.push(bytes.slice(2, -2));
    this.course = `${blocks.length} blocks`;
    // The header counts the image in words of four bytes.
    if (blocks.length * 16 >= lowFirstAt(header, 2) * 4) this.finish(header);
  }

  /** The connection has ended. */
  abort() {
    if (this.header) this.course = `broken off after ${this.blocks.length} blocks`;
    this.header = undefined;
  }

  private finish(header: Uint8Array) {
    const image = Uint8Array.from(this.blocks.flatMap((block) => [...block]));
    const sealed = image.subarray(TITLE_AT, lowFirstAt(header, 2) * 4);
    const [title = ''] = new TextDecoder().decode(sealed.subarray(0, 64)).split('\n');
    const isSealed = remainderOf(sealed) === lowFirstAt(header, 8);
    const objection = isSealed ? this.install(title) : 'image damaged';
    this.header = undefined;
    if (objection) this.fail(objection);
    else this.course = 'complete';
  }

  private fail(reason: string) {
    this.header = undefined;
    this.course = reason;
    this.stop(STOP);
  }
}
