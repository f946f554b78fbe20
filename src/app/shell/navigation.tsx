import {
  cloneElement,
  createContext,
  type PointerEvent,
  type ReactElement,
  Suspense,
  useContext,
  useEffect,
  useMemo,
  useRef,
} from 'react';
import { useModel } from '../kit/change_notifier';
import { appLocale } from '../text/locale';
import { EntryBoundary } from './entry_boundary';
import styles from './navigation.module.css';
import { type Entry, NavigationStack, type Opened } from './navigation_stack';
import { type RouteName, type Routes, routeOf } from './routes';

const stack = new NavigationStack();

/** Opens a page by its name; answers what the page is closed with. */
export function push<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  const { kind, view } = routeOf(name, args);
  return stack.open(kind, view).closed;
}

/** Opens a page in place of the topmost one, once it has come in. */
export function replace<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  const replaced = stack.top;
  const closed = push(name, ...args);
  setTimeout(() => replaced?.close(), 250);
  return closed;
}

/** Opens a page and closes all others. */
export function restart<Name extends RouteName>(name: Name, ...args: Parameters<Routes[Name]>) {
  void push(name, ...args);
  stack.clearBelowTop();
}

/** Opens a page that has no name. */
export const openPage = (view: ReactElement) => stack.open('slide', view);

/** A sheet at the bottom. Unless it is `dismissible`, only its own buttons close it. */
export const showSheet = <Result = unknown>(view: ReactElement, { dismissible = true } = {}) =>
  stack.open<Result>('sheet', view, dismissible);

/** A see-through layer over the whole screen; a tap beside its content closes it. */
export const showPopup = <Result = unknown>(view: ReactElement) =>
  stack.open<Result>('popup', view);

export const back = () => stack.back();

const EntryContext = createContext<Entry | undefined>(undefined);

/** Closes the page or sheet that the calling view stands in, whatever lies over it. */
export function useClose<Result = unknown>(): (result?: Result) => void {
  return useContext(EntryContext)?.close ?? (() => {});
}

/** Takes the back key while the calling view's page or sheet is the topmost. */
export function useBackHandler(onBack: () => void) {
  const entry = useContext(EntryContext);
  useEffect(() => {
    if (!entry) return;
    entry.onBack = onBack;
    return () => {
      if (entry.onBack === onBack) entry.onBack = undefined;
    };
  }, [entry, onBack]);
}

export function Navigation() {
  const { entries, top } = useModel(stack);
  const lastPage = entries.findLastIndex(({ kind }) => kind !== 'sheet' && kind !== 'popup');
  return entries.map((entry, index) => (
    <EntryView
      key={entry.id}
      entry={entry}
      covered={entry !== top}
      hidden={index < lastPage - 1 && !entry.leaving}
    />
  ));
}

interface EntryViewProps {
  entry: Entry;
  covered: boolean;
  hidden: boolean;
}

function EntryView({ entry, covered, hidden }: EntryViewProps) {
  const { kind, leaving, dismissible } = entry;
  const surface = useRef<HTMLElement>(null);
  const isLayer = kind === 'sheet' || kind === 'popup';
  const drag = useDragAway(surface, entry);
  const { version } = useModel(appLocale);
  // A new element, so that the page is drawn again in the new language and keeps its state.
  const view = useMemo(() => cloneElement(entry.view), [entry.view, version]);
  const className = [styles.entry, styles[kind], leaving && styles.leaving, hidden && styles.hidden]
    .filter(Boolean)
    .join(' ');

  return (
    <section className={className} inert={covered} {...(kind === 'slide' && drag)}>
      {isLayer && (
        // biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same
        // biome-ignore lint/a11y/useKeyWithClickEvents: the back key does the same
        <div className={styles.veil} onClick={() => dismissible && entry.close()} />
      )}
      <article
        ref={surface}
        className={styles.surface}
        {...(isLayer && { role: 'dialog', 'aria-modal': true })}
        {...(kind === 'sheet' && dismissible && drag)}
      >
        <EntryContext value={entry}>
          <EntryBoundary>
            <Suspense>{view}</Suspense>
          </EntryBoundary>
        </EntryContext>
      </article>
    </section>
  );
}

const EDGE = 24;

/** A page follows a finger from the left edge, a sheet one that pulls it down; far enough closes. */
function useDragAway(surface: { current: HTMLElement | null }, entry: Entry) {
  const start = useRef<{ x: number; y: number; time: number } | undefined>(undefined);
  const sideways = entry.kind === 'slide';

  const distance = (event: PointerEvent) => {
    if (!start.current) return 0;
    const moved = sideways ? event.clientX - start.current.x : event.clientY - start.current.y;
    return Math.max(0, moved);
  };
  const move = (offset: number | undefined) => {
    const style = surface.current?.style;
    if (!style) return;
    style.transition = offset === undefined ? 'translate 200ms ease-out' : 'none';
    style.translate = offset ? (sideways ? `${offset}px` : `0 ${offset}px`) : '';
  };
  const end = (event: PointerEvent) => {
    const { current } = surface;
    if (!start.current || !current) return;
    const offset = distance(event);
    const speed = offset / Math.max(1, event.timeStamp - start.current.time);
    const length = sideways ? current.clientWidth : current.clientHeight;
    start.current = undefined;
    if (offset > length / 2 || (offset > 30 && speed > 0.5)) entry.close();
    else move(undefined);
  };

  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      const left = event.currentTarget.getBoundingClientRect().left;
      const fromEdge = event.clientX - left < EDGE;
      const isControl = (event.target as Element).closest('input, textarea, [data-drags]');
      const scrolled = isScrolled(event.target as Element, event.currentTarget);
      if (entry.onBack || (sideways ? !fromEdge : isControl || scrolled)) return;
      start.current = { x: event.clientX, y: event.clientY, time: event.timeStamp };
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      const offset = distance(event);
      if (offset < 8) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      move(offset);
    },
    onPointerUp: end,
    onPointerCancel() {
      start.current = undefined;
      move(undefined);
    },
  };
}

/** Whether something between the two elements can scroll, so that a pull belongs to it. */
function isScrolled(from: Element, to: Element) {
  for (
    let element: Element | null = from;
    element && element !== to;
    element = element.parentElement
  )
    if (
      element.scrollHeight > element.clientHeight + 1 &&
      getComputedStyle(element).overflowY !== 'visible'
    )
      return true;
  return false;
}

export type { Opened };
