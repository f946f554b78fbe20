/*
 * Plays sounds for the app and reports their progress back to it. A play request silences the
 * player's former sample, fetches the new one through the phone's HTTP service and starts it from
 * memory. The map of samples tells which one is current for each player, and steps that finish
 * late check it before they go on.
 */
import type { AudioCalls, AudioMethods } from '../../src/plugins/audio/audio';
import type { HttpMethods } from '../../src/plugins/http/http';
import type { SimulatedPhone } from './simulated_phone';

type Answer = Awaited<ReturnType<HttpMethods['send']>>;
const LIMITS = { connectTimeout: 10_000, receiveTimeout: 10_000 };

/** The phone's loudspeaker. A sample is fetched whole before it starts. */
export function serveAudio(phone: SimulatedPhone) {
  /** What each player of the app plays or is about to play. */
  const samples = new Map<string, HTMLAudioElement>();

  async function load(url: string) {
    const request = { id: 0, url, method: 'GET', headers: {}, ...LIMITS };
    const answer = (await phone.invoke('phone/http', 'send', request)) as Answer;
    // A failed request arrives as a value, so it is thrown here for `play` to report as an error.
    if ('failure' in answer) throw new Error(answer.message);
    return URL.createObjectURL(new Blob([new Uint8Array(answer.body)]));
  }

  async function play(uid: string, url: string) {
    const tell = (call: keyof AudioCalls, argument?: unknown) =>
      void phone.callApp('audio', call, { uid, argument });
    const sample = new Audio();
    // Entered before the fetch, so that a stop or another play during it can remove or replace
    // this sample.
    samples.set(uid, sample);
    sample.onplaying = () => tell('player.onPlay', 0);
    sample.ontimeupdate = () => tell('player.onCurrentPosition', sample.currentTime * 1000);
    // Browsers also fire pause when a sample reaches its end; that case is left to `onended`.
    sample.onpause = () => sample.ended || tell('player.onPause');
    sample.onended = () => tell('player.onStop', true);
    try {
      sample.src = await load(url);
      if (samples.get(uid) !== sample) return;
      tell('player.onBuffering', 100);
      await sample.play();
    } catch {
      // Pausing makes a pending `play()` reject. By then the sample is no longer the current one,
      // so no error is told.
      if (samples.get(uid) === sample) tell('player.onError');
    }
  }

  const silence = (uid: string) => {
    samples.get(uid)?.pause();
    samples.delete(uid);
  };

  phone.serve<AudioMethods>('audio', {
    'player.play'({ uid, url }) {
      silence(uid);
      void play(uid, url);
    },
    'player.pause': ({ uid }) => silence(uid),
    'player.stop'({ uid }) {
      // A paused sample fires no ended event, so the stop is told here.
      silence(uid);
      void phone.callApp('audio', 'player.onStop', { uid, argument: true });
    },
  });
}
