import { BehaviorSubject, share } from 'rxjs';
import { eventChannel, MethodChannel } from '../channel';

export type Orientation = 'portraitUp' | 'landscapeLeft' | 'landscapeRight';
export type SettingsPage = 'location' | 'bluetooth' | 'app' | 'development';
/** `paused`: behind another app. The page runs on there: overlays call it, accessories come back. */
export type LifecycleState = 'resumed' | 'paused';

export type SystemMethods = {
  /** Ends the app's process. */
  exit(code: number): void;
  setOrientations(allowed: Orientation[]): void;
  /** `hidden` gives the app the whole screen; `transparent` lets it draw behind the bars. */
  setSystemBars(style: 'transparent' | 'hidden'): void;
  mediumImpact(): void;
  openSettings(page: SettingsPage): void;
  canOpen(address: string): boolean;
  open(address: string): boolean;
  copyText(text: string): void;
  /** Lets the user hand on one of the app's files. */
  shareFile(file: { path: string; subject: string }): void;
  /** The user's languages, the preferred one first, such as "zh-Hans-CN". */
  languages(): string[];
};

export type SystemCalls = {
  /** The phone's back key. Answers whether the app had something to do with it. */
  back(): boolean;
};

const channel = new MethodChannel<SystemMethods, SystemCalls>('phone/system');
const lifecycle = eventChannel<LifecycleState>('phone/lifecycle');

/** What could run code, or reach into the app and the user's files, if an address from outside says so. */
const INSIDE = ['javascript:', 'data:', 'blob:', 'file:', 'content:', 'intent:'];
const leadsOutside = (address: string) =>
  URL.canParse(address) && !INSIDE.includes(new URL(address).protocol);

export const system = {
  exit: (code: number) => channel.invoke('exit', code),
  setOrientations: (allowed: Orientation[]) => channel.invoke('setOrientations', allowed),
  setSystemBars: (style: 'transparent' | 'hidden') => channel.invoke('setSystemBars', style),
  mediumImpact: () => channel.invoke('mediumImpact'),
  openSettings: (page: SettingsPage) => channel.invoke('openSettings', page),
  canOpen: async (address: string) =>
    leadsOutside(address) && (await channel.invoke('canOpen', address)),
  /** Answers whether something has opened. */
  open: async (address: string) => leadsOutside(address) && (await channel.invoke('open', address)),
  copyText: (text: string) => channel.invoke('copyText', text),
  shareFile: (path: string, subject: string) => channel.invoke('shareFile', { path, subject }),
  languages: () => channel.invoke('languages'),
  onBack: (back: SystemCalls['back']) => channel.answer({ back }),
  lifecycle,
  /** The current state first, which is known from the first listener on. */
  lifecycleState: lifecycle.pipe(
    share({
      connector: () => new BehaviorSubject<LifecycleState>('resumed'),
      resetOnRefCountZero: false,
    }),
  ),
  /** The new list whenever the user changes it. */
  languageChanges: eventChannel<string[]>('phone/languages'),
};
