import { CircleMinus, CirclePlus } from 'lucide-preact';
import type { TargetedKeyboardEvent } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { useModel } from '../change_notifier';
import { DragProgressViewModel } from './drag_progress_view_model';
import styles from './progress_widget.module.css';
import { Slider } from './slider';
import { useDragProgressLog } from './use_drag_progress_log';

interface ProgressWidgetProps {
  title: string;
  /** The number it starts with; from then on it follows the user. */
  value: number;
  maxProgress?: number;
  /** Of the track. */
  width: number | string;
  /** Runs with every step of a button, and once at the end of a drag. */
  onChanged: (value: number) => void;
}

/** A whole number from 0 up, with buttons that repeat while they are held; for dark grounds. */
export function ProgressWidget(props: ProgressWidgetProps) {
  const { title, value, maxProgress = 30, width, onChanged } = props;
  const [model] = useState(() => new DragProgressViewModel(value, maxProgress, onChanged));
  useModel(model);
  const track = useRef<HTMLDivElement>(null);
  const log = useDragProgressLog(props, model, track);
  useEffect(() => {
    model.onChanged = onChanged;
  }, [model, onChanged]);
  useEffect(() => () => model.dispose(), [model]);

  return (
    <div className={styles.row} onKeyDownCapture={(event) => stepByArrow(event, model)}>
      <span>{title}</span>
      <StepButton model={model} by={-1} label={`${title} −`} />
      <div
        ref={track}
        className={styles.track}
        style={{ width }}
        onPointerDown={log}
        onPointerMove={log}
        onPointerUp={log}
      >
        <Slider
          label={title}
          min={0}
          max={maxProgress}
          step="any"
          value={model.position}
          onChanged={(position) => model.drag(position)}
          onChangeEnd={() => model.drop()}
          trackColor="#ffffff33"
        />
      </div>
      <StepButton model={model} by={1} label={`${title} +`} />
      <output>{model.times}</output>
    </div>
  );
}

interface StepButtonProps {
  model: DragProgressViewModel;
  by: 1 | -1;
  label: string;
}

function StepButton({ model, by, label }: StepButtonProps) {
  const release = () => model.release();
  const Icon = by > 0 ? CirclePlus : CircleMinus;
  return (
    <button
      type="button"
      className={styles.step}
      aria-label={label}
      onPointerDown={() => model.press(by)}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onContextMenu={(event) => event.preventDefault()}
      // A click without a pointer comes from the keyboard or a screen reader.
      onClick={({ detail }) => (detail === 0 || !model.hasRepeated) && model.step(by)}
    >
      <Icon />
    </button>
  );
}

const arrows: Record<string, 1 | -1> = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 };

/** The slider moves without stops, so its own arrow keys would move it by less than one. */
function stepByArrow(event: TargetedKeyboardEvent<HTMLElement>, model: DragProgressViewModel) {
  const by = arrows[event.key];
  if (!by) return;
  event.preventDefault();
  model.step(by);
}
