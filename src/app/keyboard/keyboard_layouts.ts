import { Mutex } from 'async-mutex';
import { FloatingWindow } from '../../plugins/floating_window/floating_window';
import { FloatingWindowKeyboard } from '../../plugins/floating_window/floating_window_keyboard';
import { GivenToOverlay } from '../kit/given_to_overlay';
import { Log } from '../kit/log';
import { restAfter } from '../kit/patience';
import { SpUtil } from '../kit/sp_util';
import type { GameMapBt } from '../stored_games/game_map_bt';
import { keysInUse, macrosInUse } from '../stored_games/keys_in_use';
import {
  addLayout,
  changeLayoutInUse,
  keepLayout,
  layoutInUse,
  layoutsOf,
} from '../stored_games/layouts';
import { spKey } from '../stored_games/sp_key';
import { SqlDatabaseHelp } from '../stored_games/sql_database_help';
import { templateButtons, templates } from '../stored_games/templates';
import { isAsDrawn, isElsewhere } from './compare_layouts';
import { forKeyboard } from './keyboard_converter';
import { Command, isReplyTo, keyboardFrames, layoutFrames } from './keyboard_frames';
import type { KeyboardConnection, KeyboardLink } from './keyboard_link';
import {
  defaultMappingData,
  inForce,
  type KeyboardConfigures,
  type KeyboardMappingData,
  type Macro,
  newKeyboardConfigures,
  readKeptConfigures,
  readKeyboardConfigures,
} from './keyboard_mapping_data';
import { changedByOverlay } from './overlay_changes';
import { keepMacros, overlayMacrosOf } from './overlay_macros';

const SHOWN = 'keyboard_shown';

const TAKEN = 0;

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
  /** The overlay's changes are kept one after the other. */
  private readonly lock = new Mutex();
  private failures = 0;
  private rest?: ReturnType<typeof setTimeout>;
  /** The layout that was wanted last. The phone may take a moment to tell the screen's size for it. */
  private newest?: KeyboardMappingData;
  /** What the overlay told last that isn't stored like that, and what it was given instead. */
  private readonly corrected = new GivenToOverlay();

  constructor(private readonly link: KeyboardLink) {}

  /**
   * What the overlay draws, as far as that is stored. The phone keeps it: memory may run short behind
   * a game, and the app's page start anew.
   */
  private get shown(): KeyboardConfigures | undefined {
    try {
      return readKeyboardConfigures(SpUtil.getString(SHOWN));
    } catch {
      return undefined; // nothing was shown yet, or it was written by halves
    }
  }

  private set shown(configures: KeyboardConfigures) {
    void SpUtil.putString(SHOWN, JSON.stringify(configures));
  }

  /** Gives the keyboard a game's layout in use, or the one for games that have none. */
  async load(appId: string, gameName: string, screen: Screen) {
    await this.link.reportKeys(false).catch(logged);
    const configures = (await stored(appId, gameName).catch(logged)) ?? {
      ...newKeyboardConfigures(),
      appId,
      mappingList: [defaultLayout(screen)],
      gameName,
    };
    this.shown = configures;
    await this.use(configures);
  }

  /** Takes what the overlay has made of a game's keys. */
  async update(text: string) {
    const changed = readKeyboardConfigures(text);
    const { appId } = changed;
    const isKept = await this.lock
      .runExclusive(async () => {
        const { shown } = this;
        await keep(changed, shown?.appId === appId ? shown : undefined);
        this.shown = changed;
      })
      .then(() => true, logged);
    // The keyboard plays what is drawn, also if that can't be kept.
    const stored = isKept && (await this.show(changed, changed).catch(logged));
    await this.use(stored || changed);
  }

  /** The app has changed the keys of the game that runs. */
  async showAgain() {
    const { shown } = this;
    const { model } = this.link;
    if (shown && shown.appId === model.game) model.configures = await this.show(shown);
  }

  /**
   * Lets the overlay draw what is stored of a game by now, unless that is what it has just told:
   * drawing anew would take away what the user has begun to move meanwhile. One that keeps answering
   * the same isn't given the same again.
   */
  private async show({ appId, gameName }: KeyboardConfigures, drawn?: KeyboardConfigures) {
    const configures = await stored(appId, gameName);
    if (drawn && isAsDrawn(configures, drawn)) {
      this.corrected.forget();
      return configures;
    }
    const { battery, connected } = this.link.model;
    const text = JSON.stringify(configures);
    // What the user holds where it can't lie is told again and again.
    const isTold = !!drawn && !isElsewhere(configures, drawn);
    if (!this.corrected.isNews(JSON.stringify([drawn, text]), isTold)) return configures;
    // The keys go and come back with their keyboard.
    if (connected && (await FloatingWindowKeyboard.androidShowKeyboardBar(text, battery)))
      this.shown = configures;
    return configures;
  }

  /** Takes over what an earlier version kept of a game. What can't be read stays where it is. */
  takeOver(gameId: string) {
    return this.lock.runExclusive(async () => {
      const key = spKey(gameId);
      const text = SpUtil.getString(key);
      if (!text) return;
      const { gameConfigurePorvider: laid } = await SqlDatabaseHelp.getInstance();
      // The phone may have failed to remove what was taken over, and the user has laid keys since.
      if (!(await laid.selectGameConfigure(key, 'keyboard')))
        await keep(readKeptConfigures(gameId, text), undefined, key);
      if (await SpUtil.remove(key)) await laid.deleteByBundleName(key);
    });
  }

  /** Ends when the keyboard has taken the layout, or doesn't now: then it gets it later. */
  async sync(layout: KeyboardMappingData, macros: Macro[]) {
    Log.i('KeyboardModel', `MappingData: ${JSON.stringify(layout)}`);
    this.newest = layout;
    const size = await FloatingWindow.getScreenRealSize();
    if (this.newest !== layout) return;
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
    const tell = (command: number, frames: number[][]) =>
      connection.exchange({ frames, isReply: (bytes) => isReplyTo(command, bytes) });
    for (const part of ['screen', 'keys'] as const) {
      const reply = await tell(Command[part], wanted[part]);
      if (reply[3] !== TAKEN) throw new Error(`refused: ${reply}`);
    }
    // By now it has the keys, whatever it answers.
    const echo = await tell(Command.sync, keyboardFrames(Command.sync, [1]));
    Log.i('KeyboardModel', `sendSyncConfig echo ${echo[3]}`);
    if (this.wanted === wanted) this.wanted = undefined;
  }
}

/** What is stored of a game. Rejects if it has no layout. */
async function stored(appId: string, gameName: string | null): Promise<KeyboardConfigures> {
  const { layout } = forKeyboard(await keysInUse(appId, 'keyboard'));
  const macroList = (await overlayMacrosOf(appId).catch(logged)) ?? [];
  return { appId, current: 0, mappingList: [layout], macroList, gameName };
}

/** Puts another layout to use in place of one that was laid in the editor, which stays. */
async function makeRoom(gameId: string) {
  const layout = await layoutInUse(gameId, 'keyboard');
  const [template] = await layoutsOf(templates.keyboard, 'keyboard');
  if (layout && layout.configureMapBtList !== template?.configureMapBtList)
    await addLayout(gameId, 'keyboard', layout.bgPath);
}

/**
 * Stores a game's keys. Of those that the overlay was shown only what it has changed: the editor may
 * have changed the rest.
 */
async function keep(changed: KeyboardConfigures, shown?: KeyboardConfigures, source?: string) {
  const { appId, current, mappingList, macroList } = changed;
  const template = templateButtons('keyboard');
  const { layout: templateLayout } = forKeyboard({ buttons: template, macros: [] });
  for (const other of mappingList.filter((_, index) => index !== current))
    await keepLayout(appId, 'keyboard', changedByOverlay(template, templateLayout, other));
  const macros = await macrosInUse(appId, 'keyboard');
  await keepMacros(appId, shown?.macroList, macroList);
  if (source) await makeRoom(appId);
  const change = (buttons: GameMapBt[]) => {
    const before = shown ? inForce(shown) : forKeyboard({ buttons, macros }).layout;
    return changedByOverlay(buttons, before, inForce(changed));
  };
  await changeLayoutInUse(appId, 'keyboard', change, source);
}

function defaultLayout({ width, height, pixelRatio }: Screen) {
  const [short = 0, long = 0] = [width, height].map(Math.trunc).sort((a, b) => a - b);
  return defaultMappingData(long, short, pixelRatio);
}

const logged = (error: unknown) => void Log.i('KeyboardLayouts', error);
