import { SvgImage } from '../../kit/image_util';
import { S } from '../../text/s';
import styles from './voice_item.module.css';

interface VoiceItemProps {
  title?: string;
  description?: string;
  /** Plays a sample; without it there is none. */
  onPlay?: () => void;
  isPlaying?: boolean;
  isUsed: boolean;
  disable?: boolean;
  onUse?: () => void;
}

/** A voice that earbuds can speak with. */
export function VoiceItem(props: VoiceItemProps) {
  const { title, description, onPlay, isPlaying, isUsed, disable, onUse } = props;
  const use = isUsed ? S.tws_using : S.tws_use;
  const icon = <SvgImage name="icon_voice" color="currentColor" size={20} />;
  return (
    <article className={styles.voice}>
      {onPlay ? (
        <button
          type="button"
          className={styles.play}
          aria-label={`${S.event_play_pause} ${title}`}
          aria-pressed={isPlaying}
          onClick={onPlay}
        >
          {icon}
        </button>
      ) : (
        <span className={styles.play}>{icon}</span>
      )}
      <div>
        <strong>{title}</strong>
        <p>{description}</p>
      </div>
      <button
        type="button"
        className={styles.use}
        aria-label={`${use} ${title}`}
        disabled={isUsed || disable}
        onClick={onUse}
      >
        {use}
      </button>
    </article>
  );
}
