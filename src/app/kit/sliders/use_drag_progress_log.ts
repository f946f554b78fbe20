import type { RefObject, TargetedPointerEvent } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { type DragProgressViewModel, logDragProgress } from './drag_progress_view_model';

/** Of the slider's thumb, in pixels. */
const CURSOR = 20;

/** Logs the life of a bar. Answers what logs the finger on its track. */
export function useDragProgressLog(
  props: object,
  model: DragProgressViewModel,
  track: RefObject<HTMLElement | null>,
) {
  const shown = useRef<object>(undefined);
  if (!shown.current) logDragProgress('ProgressWidget()');
  else if (shown.current !== props) logDragProgress('++++didUpdateWidget++++');
  logDragProgress('+++++build++++++');
  shown.current = props;

  const progress = () => model.position / model.maxProgress;
  const cursorDx = () => progress() * ((track.current?.clientWidth ?? 0) - CURSOR);
  useEffect(() => logDragProgress(`addPostFrameCallback : ${cursorDx()}`), []);

  return ({
    type,
    buttons,
    clientX,
    clientY,
    currentTarget,
  }: TargetedPointerEvent<HTMLElement>) => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    const place = `${clientX - left} , ${clientY - top}`;
    if (type === 'pointerdown')
      logDragProgress(
        `onPointerDown: ${place} , ${CURSOR} , ${width} x ${height} , ${left} , ${top}`,
      );
    else if (type === 'pointerup')
      logDragProgress(`onPointerUp: ${place} , progress: ${model.position}`);
    else if (buttons)
      logDragProgress(
        `onPointerMove: ${place} , currentCursorDx: ${cursorDx()} ， progress: ${progress()}`,
      );
  };
}
