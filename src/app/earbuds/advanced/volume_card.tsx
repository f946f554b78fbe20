import { type CSSProperties, useState } from 'react';
import { SvgImage } from '../../kit/image_util';
import { Slider } from '../../kit/slider';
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

/** The volume of the prompts. The thumb goes back to what the earbuds hold when they have answered. */
export function VolumeCard({ value, min, max, changeVolume }: VolumeCardProps) {
  const [dragged, setDragged] = useState<number>();
  const shown = dragged ?? value;

  const change = (volume: number) => {
    if (volume >= min && volume <= max) changeVolume(volume, () => setDragged(undefined));
  };
  const button = (icon: string, sign: string, volume: number) => (
    <button type="button" aria-label={`${S.cue_volume} ${sign}`} onClick={() => change(volume)}>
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
        >
          <Slider
            label={S.cue_volume}
            min={min}
            max={max}
            value={shown}
            trackColor="#d9d9d9"
            onChanged={setDragged}
            onChangeEnd={change}
          />
        </div>
        {button('volume_up', '+', shown + 1)}
      </div>
    </section>
  );
}
