/*
 * Describes one model of earbuds as data and leaves the behaviour to TwsEarbuds. A new pair starts
 * in mode 0, Music, with colour 5, Black.
 */
import { memoryTexts } from '../../phone/storage';
import { COLOUR, GESTURES, MODE, TwsEarbuds } from '../earbuds/tws_earbuds';
import { ek38Update } from './ek38_update';

const make = {
  name: 'Varnel Kite Tonelet',
  product: 'EK38',
  version: 'EK38211115V0',
  changeAnswer: 0x08,
  modeReport: [0x86, 0x09, 0x00, 0x00, MODE],
  modes: { 0: 'Music', 1: 'Game' },
  colours: { 4: 'White', 5: 'Black', 6: 'Special edition' },
  memory: {
    [MODE]: [0],
    [GESTURES]: [0, 0, 1, 2, 3, 4, 8, 8, 6, 6, 7, 7],
    [COLOUR]: [5],
  },
};

export class Ek38Earbuds extends TwsEarbuds {
  readonly updates = [ek38Update];
  /**
   * Imported when called, so the code that makes the files isn't loaded along with the earbuds.
   */
  readonly publications = () => import('./ek38_publications');

  constructor(texts = memoryTexts(), address = '38:00:00:00:00:01') {
    super(texts, { ...make, address });
  }
}
