import type { CSSProperties, TargetedKeyboardEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { arrows } from '../../kit/follow_finger';
import { SvgImage } from '../../kit/image_util';
import { Slider } from '../../kit/sliders/slider';
import { S } from '../../text/s';
import styles from './volume_card.module.css';

interface VolumeCardProps {
  /** What the earbuds hold; -1 while it is not known. */
  value: number;
  /** Where the thumb stands until then. Without it there is none. */
  start?: number;
  min: number;
  max: number;
  color?: string;
  /** Sends a new volume; `onAnswer` runs once the earbuds have taken or refused it. */
  changeVolume: (volume: number, onAnswer: () => void) => void;
}

/** Between the stops that a finger can choose. Buttons and keys also reach what lies between them. */
const GAPS = 15;

/**
 * The volume of the prompts. When the earbuds have answered, the thumb goes to what they hold,
 * unless a finger has it.
 */
export function VolumeCard(props: VolumeCardProps) {
  const { value, start, min, max, color = 'var(--accent)', changeVolume } = props;
  const [chosen, setChosen] = useState<number>();
  const isHeld = useRef(false);
  const shown = chosen ?? value;
  const place = shown < min ? start : shown;
  // One step from an unknown volume could be a great one.
  const louder = shown < 0 ? shown : Math.max(min, shown + 1);
  const stopsTo = (volume: number) => ((volume - min) * GAPS) / (max - min);

  const hold = (held: boolean) => () => {
    isHeld.current = held;
  };
  const change = (volume: number) => {
    if (volume < min || volume > max) return;
    setChosen(volume); // so that quick taps add up
    changeVolume(volume, () => {
      if (!isHeld.current) setChosen((newest) => (newest === volume ? undefined : newest));
    });
  };
  const drop = (volume: number) =>
    change(min + Math.trunc((Math.round(stopsTo(volume)) * (max - min)) / GAPS));
  const stepByKey = (event: TargetedKeyboardEvent<HTMLElement>) => {
    const arrow = arrows[event.key];
    if (!arrow) return;
    event.preventDefault();
    change(arrow[0] > arrow[1] ? louder : shown - 1);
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
          style={
            {
              color,
              '--gaps': GAPS,
              '--steps': place === undefined ? -1 : stopsTo(place),
            } as CSSProperties
          }
          onKeyDownCapture={stepByKey}
          onPointerDown={hold(true)}
          onPointerUp={hold(false)}
          onPointerCancel={hold(false)}
        >
          <Slider
            label={S.cue_volume}
            min={min}
            max={max}
            value={place}
            color="inherit"
            trackColor="#d9d9d9"
            onChanged={setChosen}
            onChangeEnd={drop}
          />
        </div>
        {button('volume_up', '+', louder)}
      </div>
    </section>
  );
}
