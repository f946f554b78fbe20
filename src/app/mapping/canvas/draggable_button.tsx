import type { TargetedPointerEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import type { GameMapBt } from '../../games/data/game_map_bt';
import { InitDBData } from '../../games/data/init_db_data';
import { type Box, type Place, stagePlace } from '../../kit/stage/stage_place';
import { ButtonGestures } from './button_gestures';
import { ButtonImage, labelOf } from './button_image';
import styles from './canvas.module.css';
import { boxOf, centreOf, dragged, edgeAt, pulled, type Size } from './canvas_geometry';

/** What a user can do with a button. Boxes are in units of the stage, which the canvas fills. */
export interface ButtonActions {
  /** A finger has been set down on it. */
  onDown?(button: GameMapBt): void;
  /** It is being dragged, or pulled larger; the button itself is moved already. */
  onMove?(button: GameMapBt, box: Box): void;
  /** It has been let go there. Unless its owner notes the new place, it goes back to its old one. */
  onMoved?(button: GameMapBt, box: Box): void;
  /** The finger has gone, whatever it has done. */
  onUp?(button: GameMapBt): void;
  onTap?(button: GameMapBt): void;
  onDoubleTap?(button: GameMapBt): void;
  onLongPress?(button: GameMapBt): void;
}

/** The screen that layouts are made for. */
export const landscape = (): Size => ({
  width: InitDBData.landWidth,
  height: InitDBData.landHeight,
});

/** Where a button stands, in shares of the canvas, so that it keeps its place on one that grows. */
export function placeStyle(button: GameMapBt) {
  const canvas = landscape();
  const box = boxOf(button, canvas);
  const { x, y } = centreOf(box);
  return {
    left: `${(100 * x) / canvas.width}%`,
    top: `${(100 * y) / canvas.height}%`,
    height: `${(100 * box.height) / canvas.height}%`,
  };
}

interface DraggableButtonProps extends ButtonActions {
  button: GameMapBt;
  /** It is only looked at. */
  disabled?: boolean;
}

/** One button of a canvas. It follows the finger by itself; nothing else is drawn anew meanwhile. */
export function DraggableButton(props: DraggableButtonProps) {
  const { button, disabled } = props;
  const now = useRef(props);
  now.current = props;
  const [finger] = useState(() => followButton(() => now.current));
  return (
    <button
      type="button"
      className={styles.button}
      style={placeStyle(button)}
      aria-label={labelOf(button)}
      data-taken={button.disable}
      disabled={disabled}
      {...(!disabled && finger)}
    >
      <ButtonImage button={button} />
    </button>
  );
}

interface Grip {
  pointer: number;
  from: Box;
  to?: Box;
  /** How the finger's way changes the button. */
  follow(by: Place): Box;
  /** On a screen that is being turned, the finger's way means nothing any more. */
  onTurn(): void;
}

function followButton(props: () => DraggableButtonProps) {
  let grip: Grip | undefined;
  const gestures = new ButtonGestures(() => {
    const { button, onTap, onDoubleTap, onLongPress } = props();
    return {
      onTap: onTap && (() => onTap(button)),
      onDoubleTap: onDoubleTap && (() => onDoubleTap(button)),
      onLongPress: onLongPress && (() => onLongPress(button)),
    };
  });

  function end(element: HTMLElement, isWanted: boolean) {
    if (!grip) return;
    const { to, onTurn } = grip;
    grip = undefined;
    removeEventListener('resize', onTurn);
    element.style.translate = element.style.scale = '';
    const { button, onMoved, onUp } = props();
    if (isWanted && to) onMoved?.(button, to);
    onUp?.(button);
    if (isWanted) gestures.up();
    else gestures.cancel();
  }

  const letGo = (isWanted: boolean) => (event: TargetedPointerEvent<HTMLElement>) => {
    if (grip?.pointer === event.pointerId) end(event.currentTarget, isWanted);
  };

  return {
    onPointerDown(event: TargetedPointerEvent<HTMLElement>) {
      const { currentTarget: element, pointerId: pointer } = event;
      if (grip || event.button !== 0) return;
      element.setPointerCapture(pointer);
      const { button, onDown } = props();
      const canvas = landscape();
      const from = boxOf(button, canvas);
      const place = stagePlace(event);
      const edge = button.sBttype === 'rocker_bt' ? edgeAt(place, from) : undefined;
      const follow = (by: Place) =>
        edge ? pulled(from, edge, by, canvas) : dragged(from, by, canvas);
      const onTurn = () => end(element, false);
      addEventListener('resize', onTurn);
      grip = { pointer, from, follow, onTurn };
      gestures.down(place);
      onDown?.(button);
    },

    onPointerMove(event: TargetedPointerEvent<HTMLElement>) {
      if (grip?.pointer !== event.pointerId) return;
      const { button, onMove, onMoved } = props();
      const by = onMoved && gestures.move(stagePlace(event));
      if (!by) return;
      const { from } = grip;
      const to = grip.follow(by);
      grip.to = to;
      const [start, centre] = [centreOf(from), centreOf(to)];
      const { style } = event.currentTarget;
      style.translate = `${centre.x - start.x}px ${centre.y - start.y}px`;
      if (to.width !== from.width) style.scale = `${to.width / from.width}`;
      onMove?.(button, to);
    },

    onPointerUp: letGo(true),
    onPointerCancel: letGo(false),
  };
}
