import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { Log } from '../kit/log';
import { SpUtil } from '../kit/sp_util';
import { spKey } from '../stored_games/sp_key';
import { Command, isReplyTo, keyboardFrames, layoutFrames } from './keyboard_frames';
import type { KeyboardConnection, KeyboardLink } from './keyboard_link';
import {
  defaultMappingData,
  type KeyboardConfigures,
  type KeyboardMappingData,
  type Macro,
  newKeyboardConfigures,
  newKeyboardMappingData,
  readKeyboardConfigures,
} from './keyboard_mapping_data';

const TRIES_AGAIN_AFTER = 3000;

const TAKEN = 0;
const SYNCED = 1;

/** In logical pixels. */
export interface Screen {
  width: number;
  height: number;
  pixelRatio: number;
}

/** Brings the layouts of games into the keyboard. */
export class KeyboardLayouts {
  /** The frames of the newest layout, until the keyboard has answered them. */
  private wanted?: ReturnType<typeof layoutFrames>;

  constructor(private readonly link: KeyboardLink) {}

  /** Gives the keyboard a game's own layout, or the one that every game begins with. */
  async load(appId: string, gameName: string, screen: Screen) {
    await this.link.reportKeys(false).catch(logged);
    await this.use({ ...(stored(appId) ?? defaultConfigures(screen)), appId, gameName });
  }

  /** Takes the layouts of a game as the overlay has changed them. */
  async update(text: string) {
    const configures = readKeyboardConfigures(text);
    void SpUtil.putString(spKey(configures.appId), text);
    await this.use(configures);
  }

  /** Puts a layout in the place of the one that a game has in force. */
  async keep(appId: string, layout: KeyboardMappingData, macroList: Macro[]) {
    const configures = stored(appId) ?? { ...newKeyboardConfigures(), appId };
    const mappingList = [...configures.mappingList];
    mappingList[configures.current] = layout;
    const text = JSON.stringify({ ...configures, mappingList, macroList });
    await SpUtil.putString(spKey(appId), text);
  }

  /** Ends when the keyboard has answered, or can't be reached now: then it gets the layout later. */
  async sync(layout: KeyboardMappingData, macros: Macro[]) {
    Log.i('KeyboardModel', `MappingData: ${JSON.stringify(layout)}`);
    const size = await FloatingWindow.getScreenRealSize();
    Log.i('KeyboardModel', `screent real size: ${size}`);
    this.wanted = layoutFrames(layout, macros, Math.max(...size), Math.min(...size));
    const data = Object.values(this.wanted).flat(2);
    Log.i('KeyboardModel', `data length is ${data.length} data: ${data}`);
    await this.send();
  }

  async send() {
    const { connection } = this.link;
    if (!this.wanted || !connection) return;
    try {
      await connection.alone(() => this.write(connection));
    } catch (error) {
      logged(error);
      setTimeout(() => connection.closed || void this.send(), TRIES_AGAIN_AFTER);
    }
  }

  private use(configures: KeyboardConfigures) {
    this.link.model.configures = configures;
    const { mappingList, current, macroList } = configures;
    return this.sync(mappingList[current] ?? newKeyboardMappingData(), macroList);
  }

  private async write(connection: KeyboardConnection) {
    const { wanted } = this;
    if (!wanted) return;
    const steps = [
      { command: Command.screen, frames: wanted.screen, success: TAKEN },
      { command: Command.keys, frames: wanted.keys, success: TAKEN },
      { command: Command.sync, frames: keyboardFrames(Command.sync, [1]), success: SYNCED },
    ];
    for (const { command, frames, success } of steps) {
      const isReply = (bytes: Uint8Array) => isReplyTo(command, bytes);
      const reply = await connection.exchange({ frames, isReply });
      if (reply[3] === success) continue;
      Log.i('KeyboardLayouts', `refused: ${reply}`);
      break;
    }
    if (this.wanted === wanted) this.wanted = undefined;
  }
}

function stored(appId: string) {
  const text = SpUtil.getString(spKey(appId));
  try {
    return text ? readKeyboardConfigures(text) : undefined;
  } catch (error) {
    return logged(error);
  }
}

function defaultConfigures({ width, height, pixelRatio }: Screen): KeyboardConfigures {
  const [short = 0, long = 0] = [width, height].map(Math.trunc).sort((a, b) => a - b);
  return { ...newKeyboardConfigures(), mappingList: [defaultMappingData(long, short, pixelRatio)] };
}

const logged = (error: unknown) => void Log.i('KeyboardLayouts', error);
