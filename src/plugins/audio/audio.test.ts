import { beforeEach, expect, test, vi } from 'vitest';
import { SimulatedPhone } from '../../../simulator/phone/simulated_phone';
import { connectHost } from '../channel';
import { Audio, type AudioCalls, type AudioMethods, type AudioPlayerState } from './audio';

let phone: SimulatedPhone;
let sent: string[];

beforeEach(() => {
  phone = new SimulatedPhone();
  connectHost(phone);
  sent = [];
  phone.serve<AudioMethods>('audio', {
    'player.play': ({ uid, url }) => void sent.push(`play ${uid} ${url}`),
    'player.pause': ({ uid }) => void sent.push(`pause ${uid}`),
    'player.stop': ({ uid }) => void sent.push(`stop ${uid}`),
  });
});

/** A new player, its uid, and the states that it goes through. */
async function newAudio() {
  const audio = new Audio();
  await audio.play('sample');
  const uid = sent.at(-1)?.split(' ')[1] ?? '';
  sent.length = 0;
  const states: AudioPlayerState[] = [];
  audio.onPlayerStateChanged.subscribe((state) => states.push(state));
  const report = (call: keyof AudioCalls, argument?: unknown) =>
    phone.callApp('audio', call, { uid, argument });
  return { audio, uid, states, report };
}

test('whoever plays silences the others, whose reports still reach them', async () => {
  const first = await newAudio();
  const second = await newAudio();
  await second.audio.play('voice.mp3');
  expect(sent).toContain(`pause ${first.uid}`);
  expect(sent.at(-1)).toBe(`play ${second.uid} voice.mp3`);

  await first.report('player.onPause');
  expect(first.states).toEqual(['PAUSED']);
  expect(second.states).toEqual([]);
});

test.each([[[100, 100]], [[40, 100]], [[null]]])(
  'a sample loads once, reported in steps of %s',
  async (percentages) => {
    const { states, report } = await newAudio();
    for (const percentage of percentages) await report('player.onBuffering', percentage);
    await report('player.onPlay', 0);
    await report('player.onBuffering', 100);
    await report('player.onStop', true);
    expect(states).toEqual(['LOADING', 'PLAYING', 'STOPPED']);
  },
);

test('an error stops the player and is told; a call that makes no sense changes nothing', async () => {
  const { audio, uid, states, report } = await newAudio();
  const failed = vi.fn();
  audio.onError.subscribe(failed);
  await report('player.onError');
  expect(sent).toEqual([`stop ${uid}`]);
  expect(failed).toHaveBeenCalledOnce();

  await expect(report('player.onBuffering', 'half')).rejects.toThrow();
  await expect(phone.callApp('audio', 'player.onError.code', { uid })).rejects.toThrow(
    'Unknown channel method player.onError.code',
  );
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await phone.callApp('audio', 'player.onPlay', { uid: 'nobody' });
  expect(states).toEqual([]);
});
