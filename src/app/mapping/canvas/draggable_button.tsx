import type { TargetedPointerEvent } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { arrows } from '../../kit/follow_finger';
import { type Box, type Place, stagePlaces } from '../../kit/stage/stage_place';
import { boxOf, centreOf } from '../../stored_games/button_places';
import type { GameMapBt } from '../../stored_games/game_map_bt';
import { InitDBData } from '../../stored_games/init_db_data';
import { ButtonGestures } from './button_gestures';
import { dragged, edgeAt, pulled } from './canvas_geometry';
import { PlacedButton } from './placed_button';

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
  /** Answers whether that has meant something; else the finger may still drag the button. */
  onLongPress?(button: GameMapBt): boolean;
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
  const [{ letGo, ...finger }] = useState(() => followButton(() => now.current));
  useEffect(() => letGo, [letGo]);
  return (
    <PlacedButton
      button={button}
      disabled={disabled}
      {...(!disabled && { ...finger, ...withKeys(props) })}
    />
  );
}

const KEY_STEP = 4;

/** What fingers do, for keyboards and screen readers. */
const withKeys = ({ button, onMoved, onTap, onDoubleTap, onLongPress }: DraggableButtonProps) => ({
  onClick({ detail }: MouseEvent) {
    if (detail === 0) (onTap ?? onDoubleTap ?? onLongPress)?.(button);
  },
  onKeyDown({ key }: KeyboardEvent) {
    const [x, y] = arrows[key] ?? [];
    if (x === undefined || y === undefined) return;
    const { canvas } = InitDBData;
    const by = { x: x * KEY_STEP, y: y * KEY_STEP };
    onMoved?.(button, dragged(boxOf(button, canvas), by, canvas));
  },
});

interface Grip {
  element: HTMLElement;
  pointer: number;
  placeOf: ReturnType<typeof stagePlaces>;
  from: Box;
  to?: Box;
  /** How the finger's way changes the button. */
  follow(by: Place): Box;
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

  function end(isWanted: boolean) {
    if (!grip) return;
    const { element, to } = grip;
    grip = undefined;
    removeEventListener('resize', letGo);
    element.style.transform = '';
    delete element.dataset.held;
    const { button, onMoved, onUp } = props();
    if (isWanted && to) onMoved?.(button, to);
    onUp?.(button);
    if (isWanted) gestures.up();
    else gestures.cancel();
  }

  /** Leaves the button where it was, as on a screen that turns: the finger's way means nothing there. */
  const letGo = () => end(false);
  const onEnd = (isWanted: boolean) => (event: PointerEvent) => {
    if (grip?.pointer === event.pointerId) end(isWanted);
  };

  return {
    onPointerDown(event: TargetedPointerEvent<HTMLElement>) {
      const { currentTarget: element, pointerId: pointer } = event;
      if (!event.isPrimary || event.button !== 0) return;
      element.setPointerCapture(pointer);
      element.dataset.held = '';
      const { button, onDown } = props();
      const { canvas } = InitDBData;
      const from = boxOf(button, canvas);
      const placeOf = stagePlaces();
      const place = placeOf(event);
      const edge = button.sBttype === 'rocker_bt' ? edgeAt(place, from) : undefined;
      const follow = (by: Place) =>
        edge ? pulled(from, edge, by, canvas) : dragged(from, by, canvas);
      addEventListener('resize', letGo);
      grip = { element, pointer, placeOf, from, follow };
      gestures.down(place);
      onDown?.(button);
    },

    onPointerMove(event: TargetedPointerEvent<HTMLElement>) {
      if (grip?.pointer !== event.pointerId) return;
      const { button, onMove, onMoved } = props();
      const by = onMoved && gestures.move(grip.placeOf(event));
      if (!by) return;
      const { element, from } = grip;
      const to = grip.follow(by);
      grip.to = to;
      const [start, centre] = [centreOf(from), centreOf(to)];
      element.style.transform =
        `translate(${centre.x - start.x}px, ${centre.y - start.y}px)` +
        ` scale(${to.width / from.width}) translate(-50%, -50%)`;
      onMove?.(button, to);
    },

    onPointerUp: onEnd(true),
    onPointerCancel: onEnd(false),
    letGo,
  };
}
