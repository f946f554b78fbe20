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

const onStage = (place: Place) => {
  if (!stage.current) return place;
  const turned = getComputedStyle(stage.current).rotate !== 'none';
  return placeOn(stage.current.getBoundingClientRect(), turned, place);
};

/** Where a pointer is on the stage, in pixels from its left and its top. */
export const stagePlace = ({ clientX, clientY }: { clientX: number; clientY: number }) =>
  onStage({ x: clientX, y: clientY });

/** Where an element stands on the stage. */
export function stageBox(element: Element): Box {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const [a, b] = [onStage({ x: left, y: top }), onStage({ x: right, y: bottom })];
  return {
    left: Math.min(a.x, b.x),
    top: Math.min(a.y, b.y),
    width: Math.abs(a.x - b.x),
    height: Math.abs(a.y - b.y),
  };
}
