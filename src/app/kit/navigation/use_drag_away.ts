import type { RefObject, TargetedPointerEvent } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { stagePlace } from '../stage/stage_place';
import type { Entry } from './navigation_stack';

/** How far from the left edge a swipe back may begin, in pixels. */
const EDGE = 24;
/** A finger that moves less than this is tapping. */
const SLOP = 8;
const FAR = 150;
/** In pixels a millisecond. */
const FAST = 0.5;

/** A page follows a finger from the left edge, a sheet one that pulls it down; far enough closes. */
export function useDragAway(surface: RefObject<HTMLElement | null>, entry: Entry) {
  const sideways = entry.kind === 'slide';
  const start = useRef<{ place: number; time: number }>(undefined);
  const moved = useRef(0);

  const placeOf = (event: TargetedPointerEvent<HTMLElement>) =>
    stagePlace(event)[sideways ? 'x' : 'y'];
  const moveTo = (offset: number) => {
    moved.current = offset;
    if (!surface.current) return;
    const { style } = surface.current;
    style.transition = offset ? 'none' : '';
    style.translate = offset ? `${sideways ? '' : '0 '}${offset}px` : '';
  };
  const letGo = () => {
    start.current = undefined;
    moveTo(0);
  };

  // The browser would otherwise take the finger for a scroll and keep its way to itself.
  useEffect(() => {
    const element = surface.current;
    const keepFinger = (event: TouchEvent) =>
      moved.current > 0 && event.cancelable && event.preventDefault();
    element?.addEventListener('touchmove', keepFinger, { passive: false });
    return () => element?.removeEventListener('touchmove', keepFinger);
  }, [surface]);

  return {
    onPointerDown(event: TargetedPointerEvent<HTMLElement>) {
      if (!event.isPrimary) return;
      const { currentTarget, timeStamp } = event;
      const belongsHere = sideways
        ? placeOf(event) < EDGE
        : !takesPull(event.target as Element, currentTarget);
      if (belongsHere && !entry.backHandlers.length)
        start.current = { place: placeOf(event), time: timeStamp };
    },
    onPointerMove(event: TargetedPointerEvent<HTMLElement>) {
      if (!start.current || !event.isPrimary) return;
      const offset = placeOf(event) - start.current.place;
      if (!moved.current && offset < SLOP) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      moveTo(Math.max(1, offset));
    },
    onPointerUp({ currentTarget, timeStamp, isPrimary }: TargetedPointerEvent<HTMLElement>) {
      if (!isPrimary) return;
      const offset = moved.current;
      const speed = offset / (timeStamp - (start.current?.time ?? 0));
      const length = sideways ? currentTarget.clientWidth : currentTarget.clientHeight;
      letGo();
      if (offset > Math.min(FAR, length / 2) || (offset > 30 && speed > FAST)) entry.close();
    },
    onPointerCancel: letGo,
  };
}

/** Whether a pull at the element moves something within the sheet. */
function takesPull(element: Element, sheet: Element) {
  if (element.closest('input, textarea')) return true;
  for (
    let place: Element | null = element;
    place && sheet.contains(place);
    place = place.parentElement
  )
    if (place.scrollTop > 0) return true;
  return false;
}
