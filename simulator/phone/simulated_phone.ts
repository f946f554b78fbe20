import { BehaviorSubject, distinctUntilChanged, map, type Observable, Subject } from 'rxjs';
import type { Host, Methods, Service } from '../../src/plugins/channel';
import type { Permission } from '../../src/plugins/phone/permissions';
import type { SettingsPage } from '../../src/plugins/phone/system';
import type { Accessory } from '../accessories/accessory';
import { type Disk, memoryDisk } from './disk';
import { defaultSettings, type PhoneSettings } from './phone_settings';
import { emptyScene } from './scene';
import { KeptRecord, memoryTexts, type TextStore } from './storage';
import type { Touch } from './touches';

type AppHandler = Parameters<Host['answer']>[1];

/** The pages of the phone's settings, and of its other apps, that the app can lead to. */
export type PhonePage = SettingsPage | 'windows' | 'assistant';

/** What a user sees and touches beside the app. */
export interface PhoneFront {
  /** Puts a permission's question to the user. */
  ask(permission: Permission): Promise<boolean>;
  /** Whether the app that runs may be replaced by a newer one. */
  askForUpdate(): Promise<boolean>;
  openSettings(page: PhonePage): void;
  /** The screen's sides in physical pixels, the long one first. */
  screenSize(): [long: number, short: number];
  /** Shows the scene over the app until the user comes back from it. */
  play(): Promise<unknown>;
  turn(to: 'portrait' | 'landscape'): void;
  hideBars(hidden: boolean): void;
  closeApp(): void;
}

/** A phone that lies in a drawer: nobody looks, and every permission is granted. */
const noFront: PhoneFront = {
  ask: async () => true,
  askForUpdate: async () => true,
  openSettings() {},
  screenSize: () => [2400, 1080],
  play: () => new Promise(() => {}),
  turn() {},
  hideBars() {},
  closeApp() {},
};

/** A phone made of plain objects: each channel is answered by the service registered for it. */
export class SimulatedPhone implements Host {
  front = noFront;
  /** False once the app has ended. */
  running = true;
  /** What the phone itself has opened over the app, each by its end; the back key takes the last. */
  readonly closers = new Set<() => void>();
  /** Those that have come so far. */
  readonly accessories: Accessory[] = [];
  /** Lets all accessories come. */
  lookAround: () => Promise<unknown> = async () => {};
  /** The connected low-energy accessories by their names, each with what ends its connection. */
  readonly connections = new Map<string, () => void>();
  readonly scene = new BehaviorSubject(emptyScene);
  /** What happens on the screen of the game that runs. */
  readonly touches = new Subject<Touch>();
  readonly settings: BehaviorSubject<PhoneSettings>;

  private readonly keptSettings: KeptRecord<PhoneSettings>;
  private readonly services = new Map<string, Methods>();
  private readonly streams = new Map<string, Observable<unknown>>();
  private readonly appHandlers = new Map<string, AppHandler>();

  constructor(
    settings: Partial<PhoneSettings> = {},
    readonly texts: TextStore = memoryTexts(),
    readonly disk: Disk = memoryDisk(),
  ) {
    this.keptSettings = new KeptRecord(texts, 'phone/settings', {
      ...defaultSettings,
      ...settings,
    });
    this.settings = new BehaviorSubject(this.keptSettings.value);
  }

  /** The user's languages, the preferred one first. */
  get languages(): string[] {
    const chosen = this.settings.value.language;
    return chosen ? [chosen] : [...(globalThis.navigator?.languages ?? ['en-US'])];
  }

  change(settings: Partial<PhoneSettings>) {
    this.keptSettings.change(settings);
    this.settings.next({ ...this.settings.value, ...settings });
  }

  /** A setting's value, now and after every change. */
  watch<Name extends keyof PhoneSettings>(name: Name): Observable<PhoneSettings[Name]> {
    return this.settings.pipe(
      map((settings) => settings[name]),
      distinctUntilChanged(),
    );
  }

  serve<M extends Methods = Methods>(channel: string, methods: Service<M>) {
    this.services.set(channel, methods as Methods);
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

  async invoke(channel: string, method: string, args?: unknown) {
    if (!this.running) return new Promise(() => {});
    // An accessory that is still to come may bring its own channel.
    if (!this.services.has(channel)) await this.lookAround();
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

  /** The back key. When the app has nothing to go back from, it ends. */
  async back() {
    if (!this.running) return;
    const close = [...this.closers].at(-1);
    if (close) close();
    else if (!(await this.callApp('phone/system', 'back'))) this.exit();
  }

  exit() {
    this.running = false;
    this.front.closeApp();
  }
}
