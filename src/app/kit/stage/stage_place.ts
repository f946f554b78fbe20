import { createRef } from 'preact';

export interface Place {
  x: number;
  y: number;
}
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The element that the app plays on. */
export const stage = createRef<HTMLDivElement>();

/** A place of the window on a stage that fills a box there, with its top at the left if `turned`. */
export const placeOn = ({ left, top, height }: Box, turned: boolean, { x, y }: Place): Place =>
  turned ? { x: top + height - y, y: x - left } : { x: x - left, y: y - top };

/** Measures the stage once, and answers where places of the window are on it from then on. */
function measureStage() {
  const { current } = stage;
  if (!current) return (place: Place) => place;
  const turned = getComputedStyle(current).rotate !== 'none';
  const box = current.getBoundingClientRect();
  return (place: Place) => placeOn(box, turned, place);
}

type Pointer = Pick<PointerEvent, 'clientX' | 'clientY'>;

/** Where a pointer is on the stage, in pixels from its left and its top. */
export const stagePlace = (pointer: Pointer) => stagePlaces()(pointer);

/** `stagePlace` for a pointer that tells its place often, and for no longer than the screen stays as it is. */
export function stagePlaces() {
  const onStage = measureStage();
  return ({ clientX, clientY }: Pointer) => onStage({ x: clientX, y: clientY });
}

/** Where an element stands on the stage. */
export function stageBox(element: Element): Box {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const onStage = measureStage();
  const [a, b] = [onStage({ x: left, y: top }), onStage({ x: right, y: bottom })];
  return {
    left: Math.min(a.x, b.x),
    top: Math.min(a.y, b.y),
    width: Math.abs(a.x - b.x),
    height: Math.abs(a.y - b.y),
  };
}
