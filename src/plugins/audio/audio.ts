import { Subject } from 'rxjs';
import { MethodChannel } from '../channel';

export type AudioMethods = {
  /** `positionInterval` is the time between two reports of the position, in milliseconds. */
  'player.play'(args: { uid: string; url: string; positionInterval: number }): void;
  'player.pause'(args: { uid: string }): void;
  'player.stop'(args: { uid: string }): void;
};

const channel = new MethodChannel<AudioMethods, AudioCalls>('audio');

export type AudioPlayerState = 'LOADING' | 'READY' | 'PLAYING' | 'PAUSED' | 'STOPPED';

/** One player of the phone, which reports what it does under the player's uid. */
export class AudioPlayer {
  /** A random UUID, made by hand: over plain HTTP browsers keep `crypto.randomUUID` back. */
  readonly uid = 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, () =>
    Math.trunc(Math.random() * 16).toString(16),
  );
  state: AudioPlayerState = 'STOPPED';
  /** Whether a sample has been loaded once. */
  ready = false;
  readonly stateChanges = new Subject<AudioPlayerState>();
  readonly position = new Subject<number>();
  /** In percent, as far as the phone knows. */
  readonly buffering = new Subject<number | null>();
  readonly errors = new Subject<void>();

  play(url: string) {
    return channel.invoke('player.play', { uid: this.uid, url, positionInterval: 200 });
  }

  pause() {
    return channel.invoke('player.pause', { uid: this.uid });
  }

  stop() {
    return channel.invoke('player.stop', { uid: this.uid });
  }

  enter(state: AudioPlayerState) {
    this.state = state;
    this.stateChanges.next(state);
  }
}

const players = new Map<string, AudioPlayer>();

const onPlayer =
  (react: (player: AudioPlayer, argument: unknown) => void) =>
  ({ uid, argument }: { uid: string; argument?: unknown }) => {
    const player = players.get(uid);
    if (player) react(player, argument);
    else console.warn(`No player available at uid=${uid}`);
  };

const calls = {
  'player.onBuffering': onPlayer((player, percentage) => {
    if (percentage != null && !Number.isInteger(percentage)) throw new TypeError('percentage');
    if (!player.ready && player.state !== 'LOADING') {
      player.enter('LOADING');
      if (percentage === 100) {
        player.ready = true;
        player.state = 'READY';
      }
    }
    player.buffering.next((percentage ?? null) as number | null);
  }),
  'player.onCurrentPosition': onPlayer((player, position) => {
    if (typeof position !== 'number') throw new TypeError('position');
    player.position.next(position);
  }),
  'player.onPlay': onPlayer((player) => {
    player.ready = true;
    player.enter('PLAYING');
  }),
  'player.onReady': onPlayer((player) => player.enter('READY')),
  'player.onPause': onPlayer((player) => player.enter('PAUSED')),
  'player.onStop': onPlayer((player) => player.enter('STOPPED')),
  'player.onError': onPlayer((player) => {
    player.stop().catch(() => {});
    player.errors.next();
  }),
};
export type AudioCalls = typeof calls;

/** Plays short samples; whoever starts one silences all others. */
export class Audio {
  private readonly player = new AudioPlayer();
  readonly onPlayerStateChanged = this.player.stateChanges.asObservable();
  readonly onError = this.player.errors.asObservable();

  constructor() {
    channel.answer(calls);
    players.set(this.player.uid, this.player);
  }

  async play(url: string) {
    for (const player of players.values()) player.pause().catch(() => {});
    await this.player.play(url);
  }
}
