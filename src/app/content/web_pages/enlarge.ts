import { between } from '../../kit/between';

const LARGEST = 5;

/** How far two fingers are from each other, and the place between them. */
function pinchOf({ touches: [one, other] }: TouchEvent) {
  if (!one || !other) return undefined;
  const [width, height] = [other.clientX - one.clientX, other.clientY - one.clientY];
  const spread = Math.hypot(width, height);
  return { spread, x: one.clientX + width / 2, y: one.clientY + height / 2 };
}

/** The letter or the picture at a place. Some browsers tell only the paragraph. */
function thingAt(text: Document, x: number, y: number) {
  const letter = text.caretRangeFromPoint?.(x, y);
  return letter?.getBoundingClientRect().height ? letter : text.elementFromPoint(x, y);
}

/** Lets two fingers enlarge a text that came from outside; they don't enlarge the app. */
export function enlargeByPinch(text: Document) {
  let size = 1;
  let unit = 0;
  /** What is read, and which part of its height is between the fingers. */
  let read: ReturnType<typeof thingAt> = null;
  let part = 0;
  const hold = (event: TouchEvent) => {
    const pinch = pinchOf(event);
    read = pinch ? thingAt(text, pinch.x, pinch.y) : null;
    if (!pinch || !read) return;
    unit = pinch.spread / size;
    const { top, height } = read.getBoundingClientRect();
    part = (pinch.y - top) / height;
  };
  text.addEventListener('touchstart', hold);
  // Of three fingers, two may stay.
  text.addEventListener('touchend', hold);
  text.addEventListener('touchmove', (event) => {
    const pinch = pinchOf(event);
    if (!pinch || !read || !unit) return;
    size = between(1, pinch.spread / unit, LARGEST);
    text.documentElement.style.zoom = `${size}`;
    // The lines break anew, but what is read stays between the fingers.
    const { top, height } = read.getBoundingClientRect();
    text.defaultView?.scrollBy(0, top + part * height - pinch.y);
  });
}
