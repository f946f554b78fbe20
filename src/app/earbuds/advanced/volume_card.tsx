import type { CSSProperties } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { SvgImage } from '../../kit/image_util';
import { Slider } from '../../kit/sliders/slider';
import { S } from '../../text/s';
import styles from './volume_card.module.css';

interface VolumeCardProps {
  /** What the earbuds hold. */
  value: number;
  min: number;
  max: number;
  /** Sends a new volume; `onAnswer` runs once the earbuds have taken or refused it. */
  changeVolume: (volume: number, onAnswer: () => void) => void;
}

/**
 * The volume of the prompts. When the earbuds have answered, the thumb goes to what they hold,
 * unless a finger has it.
 */
export function VolumeCard({ value, min, max, changeVolume }: VolumeCardProps) {
  const [chosen, setChosen] = useState<number>();
  const isHeld = useRef(false);
  const shown = chosen ?? value;

  const hold = (held: boolean) => () => {
    isHeld.current = held;
  };
  const change = (volume: number) => {
    setChosen(volume); // so that quick taps add up
    changeVolume(volume, () => {
      if (!isHeld.current) setChosen((newest) => (newest === volume ? undefined : newest));
    });
  };
  const button = (icon: string, sign: string, volume: number) => (
    <button
      type="button"
      aria-label={`${S.cue_volume} ${sign}`}
      disabled={volume < min || volume > max}
      onClick={() => change(volume)}
    >
      <SvgImage name={icon} />
    </button>
  );
  return (
    <section className={styles.card}>
      <h2>{S.cue_volume}</h2>
      <div className={styles.row}>
        {button('volume_down', '−', shown - 1)}
        <div
          className={styles.stops}
          style={{ '--gaps': max - min, '--steps': shown - min } as CSSProperties}
          onPointerDown={hold(true)}
          onPointerUp={hold(false)}
          onPointerCancel={hold(false)}
        >
          <Slider
            label={S.cue_volume}
            min={min}
            max={max}
            value={shown}
            trackColor="#d9d9d9"
            onChanged={setChosen}
            onChangeEnd={change}
          />
        </div>
        {button('volume_up', '+', shown + 1)}
      </div>
    </section>
  );
}
