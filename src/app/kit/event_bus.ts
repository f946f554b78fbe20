/** The events that rooms without a reference to each other exchange, with their arguments. */
export interface BusEvents {
  /** A device model whose update check was offered a firmware. */
  checkFirmware: [model: object];
  /** A cooler whose plate may get too cold has told its temperature. */
  showTECDialog: [model: unknown];
  gotoTabPage: undefined;
  gotoKeyboardGuidePage: undefined;
  gotoGamePadGuidePage: undefined;
  /** The account record as JSON, from the outside account service. */
  accountLogin: string;
  accountLogged: undefined;
}

type Listener<Event extends keyof BusEvents> = (argument: BusEvents[Event]) => void;

class EventBus {
  private readonly listeners: { [Event in keyof BusEvents]?: Listener<Event>[] } = {};

  on<Event extends keyof BusEvents>(event: Event, listener: Listener<Event>) {
    const listeners: Listener<Event>[] = this.listeners[event] ?? [];
    listeners.push(listener);
    Object.assign(this.listeners, { [event]: listeners });
  }

  /** Calls the listeners, the last registered first. */
  emit<Event extends keyof BusEvents>(
    event: Event,
    ...[argument]: undefined extends BusEvents[Event] ? [] : [BusEvents[Event]]
  ) {
    const listeners = this.listeners[event] ?? [];
    for (let i = listeners.length - 1; i >= 0; i--) {
      listeners[i]?.(argument as BusEvents[Event]);
    }
  }

  /** Removes the first registration of the listener, or all of the event when none is given. */
  off<Event extends keyof BusEvents>(event: Event, listener?: Listener<Event>) {
    if (!listener) delete this.listeners[event];
    const listeners: Listener<Event>[] = this.listeners[event] ?? [];
    const index = listener ? listeners.indexOf(listener) : -1;
    if (index >= 0) listeners.splice(index, 1);
  }
}

/** The one registry of events in the app. */
export const bus = new EventBus();
