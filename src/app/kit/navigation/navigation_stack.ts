import type { VNode } from 'preact';
import { ChangeNotifier } from '../change_notifier';

/** A page or sheet that is open, and its end. */
export interface Opened<Result = unknown> {
  /** What it was closed with; undefined when it was dismissed. */
  closed: Promise<Result | undefined>;
  close(result?: Result): void;
}

/** An accessory's model, which stands for one accessory after another. */
export interface Subject extends ChangeNotifier {
  /** Of the accessory that is there, or was there last. */
  readonly address?: string;
}

interface OpenOptions {
  dismissible?: boolean;
  landscape?: boolean;
  isQuestion?: boolean;
  /** What the page or sheet is about. */
  subject?: Subject;
}

/**
 * How an entry comes in and how it may leave.
 * - `slide`: from the right, and back with a swipe from the left edge.
 * - `standard`: the first page and its like. `still`: at once, without a movement.
 * - `sheet`: from the bottom, over a veil. `popup`: over the whole screen, see-through.
 */
export type EntryKind = 'slide' | 'standard' | 'still' | 'sheet' | 'popup';

export interface Entry extends Opened {
  id: number;
  kind: EntryKind;
  view: VNode;
  /** Whether back, a tap beside it and a drag may close it. */
  dismissible: boolean;
  /** Closed already, on its way out. */
  leaving: boolean;
  /** The page is played in landscape. */
  landscape: boolean;
  /** A sheet or popup that goes with the page under it. */
  isQuestion: boolean;
  /** The accessory that the page shows, or showed last. */
  address?: string;
  /** How often another accessory has taken its place. */
  turns: number;
  /** The last of them takes the back key in place of the entry's closing. */
  backHandlers: (() => void)[];
}

/** A sheet or popup, which leaves the page under it in sight. */
export const isLayer = ({ kind }: Entry) => kind === 'sheet' || kind === 'popup';

/** How long an entry takes to come in or to leave. */
export const MOVE_MS = 250;

/** The open pages and sheets, the topmost last. Covered ones stay mounted and keep their state. */
export class NavigationStack extends ChangeNotifier {
  entries: Entry[] = [];
  private nextId = 0;

  open<Result>(
    kind: EntryKind,
    view: VNode,
    { dismissible = true, landscape = false, isQuestion = true, subject }: OpenOptions = {},
  ): Opened<Result> {
    let end: (result?: Result) => void = () => {};
    const closed = new Promise<Result | undefined>((resolve) => {
      end = resolve;
    });
    const close = (result?: Result) => {
      if (entry.leaving) return;
      entry.leaving = true;
      this.show([...this.entries]);
      setTimeout(() => this.remove([entry]), kind === 'still' ? 0 : MOVE_MS);
      end(result);
      if (!isLayer(entry)) this.dismissLayersOver(entry);
    };
    const entry: Entry = {
      id: this.nextId++,
      kind,
      view,
      dismissible,
      landscape,
      isQuestion,
      address: subject?.address,
      turns: 0,
      leaving: false,
      backHandlers: [],
      closed,
      close: close as Opened['close'],
    };
    this.show([...this.entries, entry]);
    if (subject) void closed.then(subject.addListener(() => this.turn(entry, subject)));
    return { closed, close };
  }

  /** The topmost entry that is not on its way out. */
  get top() {
    return this.entries.findLast((entry) => !entry.leaving);
  }

  /** Whether the page on top is played in landscape, whatever lies over it. */
  get inLandscape() {
    return this.entries.findLast((entry) => !entry.leaving && !isLayer(entry))?.landscape ?? false;
  }

  /** Dismisses all entries below the topmost once that one has come in. */
  clearBelowTop() {
    const covered = this.entries.slice(0, -1);
    setTimeout(() => {
      for (const entry of covered) entry.close();
      this.remove(covered);
    }, MOVE_MS);
  }

  /** The back key. Answers whether there was something to go back from. */
  back() {
    const open = this.entries.filter((entry) => !entry.leaving);
    const top = open.at(-1);
    const onBack = top?.backHandlers.at(-1);
    if (onBack) onBack();
    else if (open.length < 2) return false;
    else if (top?.dismissible) top.close();
    return true;
  }

  /** When another accessory has come, its page begins anew, and nothing stays asked about the last one. */
  private turn(page: Entry, { address }: Subject) {
    const last = page.address;
    page.address = address;
    // The first to come finds nothing of another's.
    if (last === undefined || last === address) return;
    if (isLayer(page)) return page.close();
    page.turns++;
    this.dismissLayersOver(page);
    this.notifyListeners();
  }

  /** A page takes along what it has asked; what may not be dismissed is no question of a page. */
  private dismissLayersOver(page: Entry) {
    for (const entry of this.entries.slice(this.entries.indexOf(page) + 1)) {
      if (!isLayer(entry)) return;
      if (entry.dismissible && entry.isQuestion) entry.close();
    }
  }

  private remove(gone: Entry[]) {
    this.show(this.entries.filter((entry) => !gone.includes(entry)));
  }

  private show(entries: Entry[]) {
    this.entries = entries;
    this.notifyListeners();
  }
}
