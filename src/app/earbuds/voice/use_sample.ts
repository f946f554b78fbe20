import { useEffect, useState } from 'react';
import { Audio, type AudioPlayerState } from '../../../plugins/audio/audio';
import { Log } from '../../kit/log';

/** Plays samples of voices and tells the address of the one that sounds. */
export function useSample() {
  const [audio] = useState(() => new Audio());
  const [sample, setSample] = useState<string>();
  const [state, setState] = useState<AudioPlayerState>('STOPPED');

  useEffect(() => {
    const states = audio.onPlayerStateChanged.subscribe(setState);
    return () => states.unsubscribe();
  }, [audio]);

  const play = (url: string) => {
    setSample(url);
    setState('LOADING');
    audio.play(url).catch((error) => Log.i('useSample', error));
  };
  return { playing: state === 'PLAYING' ? sample : undefined, play };
}
