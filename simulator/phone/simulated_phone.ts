import { type Observable, Subject } from 'rxjs';
import type { Host, Methods } from '../../src/plugins/channel';

type AppHandler = Parameters<Host['answer']>[1];

/** A phone made of plain objects: each channel is answered by the service registered for it. */
export class SimulatedPhone implements Host {
  private readonly services = new Map<string, Methods>();
  private readonly streams = new Map<string, Observable<unknown>>();
  private readonly appHandlers = new Map<string, AppHandler>();

  serve(channel: string, methods: Methods) {
    this.services.set(channel, methods);
  }

  /** Gives a channel a stream of the service's own making, such as one that replays. */
  serveEvents(channel: string, events: Observable<unknown>) {
    this.streams.set(channel, events);
  }

  events(channel: string) {
    const stream = this.streams.get(channel) ?? new Subject();
    this.streams.set(channel, stream);
    return stream;
  }

  /** Sends an event to whoever listens on a channel that has no stream of its own. */
  emit(channel: string, event: unknown) {
    (this.events(channel) as Subject<unknown>).next(event);
  }

  async invoke(channel: string, method: string, args: unknown) {
    const answer = this.services.get(channel)?.[method];
    if (!answer) throw new Error(`The phone has no ${method} on ${channel}`);
    return answer(args);
  }

  answer(channel: string, handler: AppHandler) {
    this.appHandlers.set(channel, handler);
  }

  /** A call from the phone to the app. */
  async callApp(channel: string, method: string, args?: unknown) {
    return this.appHandlers.get(channel)?.(method, args);
  }
}
