import type { Place } from '../../kit/stage/stage_place';

/** A finger that moves less than this, in pixels, rests. */
const SLOP = 6;
export const HOLD_MS = 500;
const TWICE_MS = 300;

export interface Gestures {
  /** The finger has left the button where it was. */
  onTap?(): void;
  /** The finger has tapped twice in a row. The first time counts as a tap too. */
  onDoubleTap?(): void;
  /** It has rested on the button. If that meant something, nothing that it does then counts. */
  onLongPress?(): boolean;
}

/** Tells what a finger on a button means. */
export class ButtonGestures {
  private start?: Place;
  private state: 'away' | 'resting' | 'dragging' | 'held' = 'away';
  private holding?: ReturnType<typeof setTimeout>;
  private lastTap = Number.NEGATIVE_INFINITY;

  constructor(private readonly gestures: () => Gestures) {}

  down(place: Place) {
    this.start = place;
    this.state = 'resting';
    const { onLongPress } = this.gestures();
    if (!onLongPress) return;
    this.holding = setTimeout(() => {
      if (onLongPress()) this.state = 'held';
    }, HOLD_MS);
  }

  /** How far the finger has dragged the button from where it was set down, if it does drag it. */
  move({ x, y }: Place): Place | undefined {
    if (!this.start || this.state === 'held' || this.state === 'away') return undefined;
    const by = { x: x - this.start.x, y: y - this.start.y };
    if (this.state === 'resting' && Math.hypot(by.x, by.y) < SLOP) return undefined;
    clearTimeout(this.holding);
    this.state = 'dragging';
    return by;
  }

  up() {
    const isTap = this.state === 'resting';
    this.cancel();
    if (!isTap) return;
    const { onTap, onDoubleTap } = this.gestures();
    const now = performance.now();
    const isSecond = onDoubleTap !== undefined && now - this.lastTap < TWICE_MS;
    this.lastTap = isSecond ? Number.NEGATIVE_INFINITY : now;
    if (isSecond) onDoubleTap();
    else onTap?.();
  }

  /** The phone has taken the finger away; it meant nothing. */
  cancel() {
    clearTimeout(this.holding);
    this.state = 'away';
  }
}
