import type { ComponentChildren, TargetedPointerEvent } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { S } from '../../text/s';
import { between } from '../between';
import { useBackHandler } from '../navigation/navigation';
import { stagePlace } from '../stage/stage_place';
import { snapsOpen } from './snaps_open';
import styles from './swipe_row.module.css';

interface SwipeRowProps {
  children: ComponentChildren;
  onDelete: () => void;
  /** Of the button that the swipe uncovers, in pixels. */
  buttonWidth?: number;
}

const SLOP = 8;
/** How long the row takes to open or to close. */
const MOVE_MS = 300;

/** A row of a list that slides to the left and uncovers a button that deletes it. */
export function SwipeRow({ children, onDelete, buttonWidth = 80 }: SwipeRowProps) {
  const [uncovered, setUncovered] = useState(0);
  const [dragging, setDragging] = useState(false);
  /** The finger: where it was last and when, and its speed to the left in pixels a second. */
  const finger = useRef<{ x: number; time: number; speed: number }>(undefined);
  const close = () => setUncovered(0);

  // The back key belongs to an open row until that has closed. A finger changes that only as it goes.
  const [takesBack, setTakesBack] = useState(false);
  const isOpen = uncovered > 0;
  useEffect(() => {
    if (dragging) return;
    if (isOpen) return setTakesBack(true);
    const timer = setTimeout(() => setTakesBack(false), MOVE_MS);
    return () => clearTimeout(timer);
  }, [isOpen, dragging]);

  const follow = (event: TargetedPointerEvent<HTMLElement>) => {
    if (!finger.current) return;
    // The page has taken the press for its own swipe and kept its end.
    if (!event.buttons) return letGo(event);
    const { x } = stagePlace(event);
    const time = event.timeStamp;
    const moved = finger.current.x - x;
    if (!dragging && Math.abs(moved) < SLOP) return;
    if (dragging) setUncovered(between(0, uncovered + moved, buttonWidth));
    else event.currentTarget.setPointerCapture(event.pointerId);
    setDragging(true);
    finger.current = { x, time, speed: (1000 * moved) / Math.max(1, time - finger.current.time) };
  };
  const letGo = ({ timeStamp, type }: TargetedPointerEvent<HTMLElement>) => {
    if (dragging && finger.current) {
      const { time, speed } = finger.current;
      const rested = timeStamp - time > 100;
      // The phone takes a finger away for its own back gesture: then the row stays as it was.
      const staysOpen =
        type === 'pointercancel'
          ? takesBack
          : snapsOpen(uncovered, buttonWidth, rested ? 0 : speed);
      setUncovered(staysOpen ? buttonWidth : 0);
    }
    setDragging(false);
    finger.current = undefined;
  };

  return (
    <div className={styles.row}>
      {takesBack && <BackKey onBack={close} />}
      <button
        type="button"
        className={`${styles.delete} ${isOpen ? styles.uncovered : ''}`}
        style={{ width: buttonWidth }}
        onClick={() => {
          close();
          onDelete();
        }}
      >
        {S.gameListItemDelete}
      </button>
      <div
        className={`${styles.content} ${dragging ? styles.dragging : ''}`}
        style={{ translate: `${-uncovered}px` }}
        onPointerDown={(event) => {
          finger.current = { x: stagePlace(event).x, time: event.timeStamp, speed: 0 };
        }}
        onPointerMove={follow}
        onPointerUp={letGo}
        onPointerCancel={letGo}
      >
        {children}
      </div>
    </div>
  );
}

function BackKey({ onBack }: { onBack: () => void }) {
  useBackHandler(onBack);
  return null;
}
