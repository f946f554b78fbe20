import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { SpUtil } from '../kit/sp_util';
import { keysInUse, macrosInUse } from '../stored_games/keys_in_use';
import { changeLayoutInUse } from '../stored_games/layouts';
import { spKey } from '../stored_games/sp_key';
import { forKeyboard } from './keyboard_converter';
import { Command, isReplyTo, keyboardFrames, layoutFrames } from './keyboard_frames';
import type { KeyboardConnection, KeyboardLink } from './keyboard_link';
import {
  defaultMappingData,
  type KeyboardConfigures,
  type KeyboardMappingData,
  type Macro,
  newKeyboardMappingData,
  readKeyboardConfigures,
} from './keyboard_mapping_data';
import { changedByOverlay } from './overlay_changes';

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
  /** The frames of the newest layout, until the keyboard has taken them. */
  private wanted?: ReturnType<typeof layoutFrames>;
  /** What the overlay has made of a layout, or was shown of it. */
  private stored?: KeyboardConfigures;
  private failures = 0;
  private rest?: ReturnType<typeof setTimeout>;

  constructor(private readonly link: KeyboardLink) {}

  /** Gives the keyboard a game's layout in use, or the one for games that have none. */
  async load(appId: string, gameName: string, screen: Screen) {
    await this.link.reportKeys(false).catch(logged);
    const keys = await keysInUse(appId, 'keyboard').then(forKeyboard, logged);
    const layout = keys?.layout ?? defaultLayout(screen);
    const macroList = keys?.macros ?? [];
    const configures = { appId, current: 0, mappingList: [layout], macroList, gameName };
    this.stored = configures;
    await this.use(configures);
  }

  /** Takes what the overlay has made of a game's layout. */
  async update(text: string) {
    const configures = readKeyboardConfigures(text);
    await this.keep(configures).catch(logged);
    await this.use(configures);
  }

  /** Changes in the layout in use only what the overlay has changed: the editor may have changed the rest. */
  private async keep(changed: KeyboardConfigures) {
    const { appId } = changed;
    const shown = this.stored?.appId === appId ? inForce(this.stored) : undefined;
    const macros = await macrosInUse(appId, 'keyboard');
    await changeLayoutInUse(appId, 'keyboard', (buttons) =>
      changedByOverlay(buttons, shown ?? forKeyboard({ buttons, macros }).layout, inForce(changed)),
    );
    this.stored = changed;
  }

  async takeOver(gameId: string) {
    const configures = kept(gameId);
    if (configures) await this.keep(configures);
    await SpUtil.remove(spKey(gameId));
  }

  /** Ends when the keyboard has taken the layout, or doesn't now: then it gets it later. */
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
      this.failures = 0;
    } catch (error) {
      logged(error);
      clearTimeout(this.rest);
      const again = () => connection.closed || void this.send();
      this.rest = setTimeout(again, restAfter(++this.failures));
    }
  }

  private use(configures: KeyboardConfigures) {
    this.link.model.configures = configures;
    return this.sync(inForce(configures), configures.macroList);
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
      if (reply[3] !== success) throw new Error(`refused: ${reply}`);
    }
    Log.i('KeyboardModel', `sendSyncConfig echo ${SYNCED}`);
    if (this.wanted === wanted) this.wanted = undefined;
  }
}

const inForce = ({ mappingList, current }: KeyboardConfigures) =>
  mappingList[current] ?? newKeyboardMappingData();

/** What an earlier version kept of a game's layout, if that can be read. */
function kept(gameId: string) {
  try {
    return readKeyboardConfigures(SpUtil.getString(spKey(gameId)));
  } catch (error) {
    return logged(error);
  }
}

function defaultLayout({ width, height, pixelRatio }: Screen) {
  const [short = 0, long = 0] = [width, height].map(Math.trunc).sort((a, b) => a - b);
  return defaultMappingData(long, short, pixelRatio);
}

const logged = (error: unknown) => void Log.i('KeyboardLayouts', error);
