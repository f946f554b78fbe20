import { defer, ignoreElements, merge, Observable } from 'rxjs';

/**
 * The phone. Every service that it gives the app is a named channel. All values, both ways, are what
 * JSON can hold, and bytes are a `Uint8Array`: lists and other buffers would fail without a word.
 */
export interface Host {
  /**
   * A method that the phone doesn't have, or that fails, rejects. One that has nothing to answer
   * ends, too: the app waits for it.
   */
  invoke(channel: string, method: string, args: unknown): Promise<unknown>;
  /** What the phone reports on a channel, to each listener until it is unsubscribed. */
  events(channel: string): { subscribe(listener: Listener): { unsubscribe(): void } };
  /**
   * Brings the handler of the calls that the phone makes on a channel, in place of an earlier one. It
   * may answer a promise.
   */
  answer(channel: string, handler: (method: string, args: unknown) => unknown): void;
}

/** After `error` or `complete` it hears nothing more. */
interface Listener {
  next(event: unknown): void;
  error(fault: unknown): void;
  complete(): void;
}

let host: Host;
export function connectHost(phone: Host) {
  host = phone;
}

/** The methods of one side of a channel: each takes one argument or none. */
// biome-ignore lint/suspicious/noExplicitAny: a method may take and answer anything
export type Methods = Record<string, (args: any) => any>;
/** One side of a channel, where every method may take its time. */
export type Service<M extends Methods> = {
  [Name in keyof M]: (
    ...args: Parameters<M[Name]>
  ) => ReturnType<M[Name]> | Promise<ReturnType<M[Name]>>;
};
type Arguments<M extends Methods, K extends keyof M> = Parameters<M[K]>[0] extends undefined
  ? []
  : [Parameters<M[K]>[0]];

/** The app's end of a channel with the methods `ToHost`, on which the phone may call `ToApp`. */
export class MethodChannel<ToHost extends Methods, ToApp extends Methods = Record<never, never>> {
  constructor(readonly name: string) {}

  async invoke<K extends keyof ToHost & string>(method: K, ...args: Arguments<ToHost, K>) {
    return (await host.invoke(this.name, method, args[0])) as Awaited<ReturnType<ToHost[K]>>;
  }

  /**
   * Takes the phone's calls; a later call of this replaces the handlers. Methods that the app doesn't
   * know fail, unless the phone expects an answer to them too.
   */
  answer(handlers: ToApp, unknown?: { answer: unknown }) {
    host.answer(this.name, (method, args) => {
      const handler = handlers[method];
      if (handler) return handler(args);
      if (unknown) return unknown.answer;
      throw new Error(`Unknown channel method ${method}`);
    });
  }

  /**
   * Takes the phone's calls with handlers that come with the first one. A call that the app doesn't
   * know is answered with false.
   */
  answerLater(load: () => Promise<Service<ToApp>>) {
    let loading: Promise<Service<ToApp>> | undefined;
    host.answer(this.name, async (method, args) => {
      // They may remember what they were told.
      loading ??= load().catch((error) => {
        loading = undefined;
        throw error;
      });
      const handlers = (await loading) as Methods;
      return Object.hasOwn(handlers, method) ? handlers[method]?.(args) : false;
    });
  }
}

/** What the phone reports on a channel, from the moment of subscribing. */
export const eventChannel = <Event>(name: string): Observable<Event> =>
  new Observable((listener) => host.events(name).subscribe(listener as Listener));

/**
 * What the phone reports of something that starts when someone subscribes. No early event is lost,
 * and a failed start is an error.
 */
export const eventsAfter = <Event>(start: () => Promise<void>, name: string): Observable<Event> =>
  merge(eventChannel<Event>(name), defer(start).pipe(ignoreElements()));
