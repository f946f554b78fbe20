import type { ReactElement } from 'react';
import { ChangeNotifier } from '../kit/change_notifier';

/** A page or sheet that is open, and its end. */
export interface Opened<Result = unknown> {
  /** What it was closed with; undefined when it was dismissed. */
  closed: Promise<Result | undefined>;
  close(result?: Result): void;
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
  view: ReactElement;
  /** Whether back, a tap beside it and a drag may close it. */
  dismissible: boolean;
  /** Closed already, on its way out. */
  leaving: boolean;
  /** Takes the back key in place of the entry's closing. */
  onBack?: () => void;
}

export const LEAVING_MS = 250;

/** The open pages and sheets, the topmost last. Covered ones stay mounted and keep their state. */
export class NavigationStack extends ChangeNotifier {
  entries: Entry[] = [];
  private nextId = 0;

  open<Result>(kind: EntryKind, view: ReactElement, dismissible = true): Opened<Result> {
    const id = this.nextId++;
    const { promise, resolve } = withResolvers<Result | undefined>();
    const close = (result?: Result) => {
      const entry = this.entries.find((candidate) => candidate.id === id && !candidate.leaving);
      if (!entry) return;
      this.change(entry, { leaving: true });
      setTimeout(() => this.drop([id]), kind === 'still' ? 0 : LEAVING_MS);
      resolve(result);
    };
    const entry: Entry = {
      id,
      kind,
      view,
      dismissible,
      leaving: false,
      closed: promise,
      close: close as Opened['close'],
    };
    this.entries = [...this.entries, entry];
    this.notifyListeners();
    return { closed: promise, close };
  }

  /** The topmost entry that is not on its way out. */
  get top() {
    return this.entries.findLast((entry) => !entry.leaving);
  }

  /** Closes all entries below the topmost once that one has come in. */
  clearBelowTop() {
    const covered = this.entries.slice(0, -1);
    setTimeout(() => {
      for (const entry of covered) entry.close();
      this.drop(covered.map((entry) => entry.id));
    }, LEAVING_MS);
  }

  /** The back key. Answers whether there was something to go back from. */
  back() {
    const open = this.entries.filter((entry) => !entry.leaving);
    const top = open.at(-1);
    if (top?.onBack) top.onBack();
    else if (open.length < 2) return false;
    else if (top?.dismissible) top.close();
    return true;
  }

  private change(entry: Entry, change: Partial<Entry>) {
    Object.assign(entry, change);
    this.entries = [...this.entries];
    this.notifyListeners();
  }

  private drop(ids: number[]) {
    this.entries = this.entries.filter((entry) => !ids.includes(entry.id));
    this.notifyListeners();
  }
}

function withResolvers<T>() {
  let resolve: (value: T) => void = () => {};
  const promise = new Promise<T>((settle) => {
    resolve = settle;
  });
  return { promise, resolve };
}
