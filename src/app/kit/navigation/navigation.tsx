import { type ComponentChildren, cloneElement, createContext, type VNode } from 'preact';
import { useContext, useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { useModel } from '../change_notifier';
import { appLocale } from '../locale';
import { pause } from '../pause';
import { Stage } from '../stage/stage';
import { EntryBoundary } from './entry_boundary';
import styles from './navigation.module.css';
import {
  type Entry,
  type EntryKind,
  isLayer,
  MOVE_MS,
  NavigationStack,
  type Subject,
} from './navigation_stack';
import { useDragAway } from './use_drag_away';

const stack = new NavigationStack();

/** Every page that can be opened by name, as the call that makes it. The shell fills this in. */
// biome-ignore lint/suspicious/noEmptyInterface: see above
export interface Routes {}
export type RouteName = keyof Routes;

/** The page of a name, how it comes in, whether it is played in landscape, and what it is about. */
type FindPage = (
  name: RouteName,
  args: unknown[],
) => { kind: EntryKind; view: VNode; landscape: boolean; subject?: Subject };
let findPage: FindPage;

/** Tells once, at the start, where the pages are. */
export function connectRoutes(find: FindPage) {
  findPage = find;
}

/** Opens a page by its name; answers what the page is closed with. */
export function push<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  const { kind, view, ...options } = findPage(name, args);
  return stack.open(kind, view, options).closed;
}

/** Opens a page in place of the topmost one, once it has come in. */
export function replace<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  const replaced = stack.top;
  setTimeout(() => replaced?.close(), MOVE_MS);
  return push(name, ...args);
}

/** Opens a page and closes all others. */
export function restart<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  void push(name, ...args);
  stack.clearBelowTop();
}

/** Opens a page that has no name. */
export const openPage = <Result = unknown>(view: VNode) => stack.open<Result>('slide', view);

/**
 * A sheet at the bottom. Unless it is `dismissible`, only its own buttons close it. A question also
 * goes with the page under it, or when that turns to another accessory. A sheet about an accessory
 * itself, its `subject`, closes when another has come.
 */
export const showSheet = <Result = unknown>(
  view: VNode,
  options?: { dismissible?: boolean; isQuestion?: boolean; subject?: Subject },
) => stack.open<Result>('sheet', view, options);

/** A see-through layer over the whole screen; if it is `dismissible`, a tap beside its content closes it. */
export const showPopup = <Result = unknown>(view: VNode, options?: { dismissible?: boolean }) =>
  stack.open<Result>('popup', view, options);

/** Waits until the user is done with all sheets, and sees the page that follows them. */
export async function sheetsClosed() {
  while (stack.entries.some(isLayer)) await pause(MOVE_MS);
}

export const back = () => stack.back();

const EntryContext = createContext<Entry | undefined>(undefined);

/** Closes the page or sheet that the calling view stands in, whatever lies over it. */
export function useClose<Result = unknown>(): (result?: Result) => void {
  return useContext(EntryContext)?.close ?? (() => {});
}

/** Takes the back key while the calling view's page or sheet is the topmost. */
export function useBackHandler(onBack: () => void) {
  const entry = useContext(EntryContext);
  useLayoutEffect(() => {
    if (!entry) return;
    const handlers = entry.backHandlers;
    handlers.push(onBack);
    return () => void handlers.splice(handlers.indexOf(onBack), 1);
  }, [entry, onBack]);
}

/** From now on, back, a tap beside it and a drag close the sheet that the calling view stands in. */
export function useDismissible(isDismissible: boolean) {
  const entry = useContext(EntryContext);
  useLayoutEffect(() => {
    if (!entry || !isDismissible) return;
    entry.dismissible = true;
    stack.notifyListeners();
  }, [entry, isDismissible]);
}

/** All that is open, on the stage, and `children` over it. */
export function Navigation({ children }: { children: ComponentChildren }) {
  const { entries, top, inLandscape } = useModel(stack);
  const topPage = entries.findLast((entry) => !isLayer(entry) && !entry.leaving)?.id ?? 0;
  return (
    <Stage landscape={inLandscape}>
      {entries.map((entry) => (
        <EntryView
          key={entry.id}
          entry={entry}
          covered={entry !== top}
          hidden={entry.id < topPage}
        />
      ))}
      {children}
    </Stage>
  );
}

interface EntryViewProps {
  entry: Entry;
  covered: boolean;
  hidden: boolean;
}

function EntryView({ entry, covered, hidden }: EntryViewProps) {
  const { kind, leaving, dismissible } = entry;
  const surface = useRef<HTMLDivElement>(null);
  const drag = useDragAway(surface, entry);
  /** A finger that has opened the entry with a long press may tap the veil as it goes. */
  const isPressed = useRef(false);
  const { version } = useModel(appLocale);
  // A new element, so that the page is drawn again in the new language and keeps its state.
  const view = useMemo(() => cloneElement(entry.view), [entry.view, version]);
  const className = [styles.entry, styles[kind], leaving && styles.leaving, hidden && styles.hidden]
    .filter(Boolean)
    .join(' ');

  // The focus comes in with the entry, to the field that asks for it if there is one, and back to
  // where it was when nothing covers the entry any more. If that is gone, the entry itself keeps it.
  const focused = useRef<Element>(null);
  useLayoutEffect(() => {
    if (covered) {
      focused.current = document.activeElement;
      return;
    }
    const element = focused.current ?? surface.current?.querySelector('[autofocus]');
    surface.current?.focus({ preventScroll: true });
    (element as HTMLElement | null)?.focus({ preventScroll: true });
  }, [covered]);

  // A sheet goes by its heading, or else by its first words.
  useLayoutEffect(() => {
    if (!isLayer(entry)) return;
    const words = surface.current?.querySelector('h1, h2, h3, p');
    surface.current?.setAttribute('aria-label', words?.textContent ?? '');
  }, [entry, version]);

  return (
    // While it leaves, it still catches taps, so that the second one of two meets nothing below.
    <section className={className} inert={covered && !leaving}>
      {isLayer(entry) && (
        // biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same
        // biome-ignore lint/a11y/useKeyWithClickEvents: the back key does the same
        <div
          className={styles.veil}
          onPointerDown={() => {
            isPressed.current = true;
          }}
          onClick={() => isPressed.current && dismissible && entry.close()}
        />
      )}
      <div
        ref={surface}
        className={styles.surface}
        tabIndex={-1}
        {...(isLayer(entry) && { role: 'dialog', 'aria-modal': true })}
        {...((kind === 'slide' || (kind === 'sheet' && dismissible)) && drag)}
      >
        <EntryContext value={entry}>
          <EntryBoundary key={entry.turns}>{view}</EntryBoundary>
        </EntryContext>
      </div>
    </section>
  );
}
