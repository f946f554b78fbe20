import { beforeEach, expect, test, vi } from 'vitest';
import { ButtonGestures, HOLD_MS } from './button_gestures';

beforeEach(() => void vi.useFakeTimers());

/** What a finger means that goes to these places, rests there for so long, and leaves. */
function play(...steps: (number | 'up' | [x: number, y: number])[]) {
  const meant: string[] = [];
  const say = (what: string) => () => meant.push(what) > 0;
  const gestures = new ButtonGestures(() => ({
    onTap: say('tap'),
    onDoubleTap: say('double tap'),
    onLongPress: say('long press'),
  }));
  let isDown = false;
  for (const step of steps) {
    if (typeof step === 'number') {
      vi.advanceTimersByTime(step);
      vi.setSystemTime(0); // whatever the player does to the clock
    } else if (step === 'up') gestures.up();
    else if (isDown) {
      if (gestures.move({ x: step[0], y: step[1] })) meant.push('drag');
    } else gestures.down({ x: step[0], y: step[1] });
    isDown = typeof step === 'number' ? isDown : step !== 'up';
  }
  return meant;
}

test.each([
  [['tap'], [[0, 0], 100, [2, 1], 'up', 900]],
  [
    ['tap', 'double tap'],
    [[0, 0], 'up', 200, [0, 0], 'up'],
  ],
  [
    ['tap', 'double tap', 'tap'],
    [[0, 0], 'up', 9, [0, 0], 'up', 9, [0, 0], 'up'],
  ],
  [
    ['tap', 'tap'],
    [[0, 0], 'up', 400, [0, 0], 'up'],
  ],
  [['long press'], [[0, 0], HOLD_MS, [50, 50], 'up']],
  [
    ['drag', 'drag'],
    [[0, 0], 100, [-20, 0], 900, [0, 0], 'up'],
  ],
] satisfies [string[], Parameters<typeof play>][])('a finger means %j', (meant, steps) => {
  expect(play(...steps)).toEqual(meant);
});
