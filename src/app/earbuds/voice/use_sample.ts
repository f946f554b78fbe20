import { useEffect, useState } from 'preact/hooks';
import { Audio, type AudioPlayerState } from '../../../plugins/audio/audio';
import { showErrorToast } from '../../kit/dialogs/toast';
import { S } from '../../text/s';

const tellFailure = () => showErrorToast(S.otaDownloadFail);

/** Plays samples of voices and tells the address of the one that sounds. */
export function useSample() {
  const [audio] = useState(() => new Audio());
  const [sample, setSample] = useState<string>();
  const [state, setState] = useState<AudioPlayerState>('STOPPED');

  useEffect(() => {
    const reports = audio.onPlayerStateChanged.subscribe(setState);
    reports.add(audio.onError.subscribe(tellFailure));
    return () => reports.unsubscribe();
  }, [audio]);

  const play = (url: string) => {
    setSample(url);
    setState('LOADING');
    audio.play(url).catch(tellFailure);
  };
  return { playing: state === 'PLAYING' ? sample : undefined, play };
}
