/*
 * Draws a small star-catching game and shows on it what each finger has done last. Pointer events
 * don't change the game directly: they go out through phone.touches, and the subscription to that
 * same stream moves the flyer, counts the stars and records the marks. Touches that come from
 * elsewhere on the stream thus play the game in the same way. Places are shares of the screen, and
 * seenFrom converts them by the scene's rotation in both directions.
 */
import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import type { SimulatedPhone } from '../phone/simulated_phone';
import type { Point, Touch } from '../phone/touches';
import styles from './game.module.css';
import { pointUnder, seenFrom } from './places';

interface World {
  sky: [top: string, bottom: string];
  /** What the player flies, in a square of 100 units. */
  flyer: ComponentChildren;
}

const worlds: Record<string, World> = {
  'com.example.kiteking': {
    sky: ['#12355b', '#2f80c2'],
    flyer: (
      <>
        <path d="M54 4 86 38 48 84 20 36Z" fill="#ffd166" />
        <path d="M54 4 48 84 20 36Z" fill="#f4a63a" />
        <path d="M48 84q-18 4-12 14" stroke="#fff" stroke-width="4" fill="none" />
      </>
    ),
  },
  'com.example.lanternrace': {
    sky: ['#2a1245', '#a33a6b'],
    flyer: (
      <>
        <path d="M30 20h40l12 30-12 30H30L18 50Z" fill="#ff9f68" />
        <path d="M44 20h12l5 30-5 30H44l-5-30Z" fill="#ffe0a3" />
        <path d="M50 20V4M50 80v16" stroke="#ffe0a3" stroke-width="5" />
      </>
    ),
  },
  'com.example.paperarmada': {
    sky: ['#0f5a5e', '#35a79c'],
    flyer: (
      <>
        <path d="M50 8 82 56H18Z" fill="#fff" />
        <path d="M50 8V56H18Z" fill="#d9efec" />
        <path d="M6 56h88L76 84H24Z" fill="#ffd166" />
      </>
    ),
  },
};
/**
 * Serves any game without an entry in worlds, so that an unknown package name still gets a sky and
 * a flyer.
 */
const otherWorld = worlds['com.example.kiteking'] as World;

/** What one finger has done last. */
interface Mark {
  path: Point[];
  isDown: boolean;
  /** Another number for each touch. */
  touch: number;
}

/**
 * A catch needs a distance below this. As distance counts x twice, a star 0.05 of the width away
 * is at 0.1 and is caught, while one at 0.07 is at 0.14 and is missed.
 */
const REACH = 0.12;
/**
 * So many earlier points are kept besides the new one, so a path grows to 61 points at most and
 * then loses its oldest.
 */
const LONGEST_PATH = 60;
/**
 * Keeps x from 0.15 to 0.85 and y from 0.2 to 0.8, so that no star lies at the very edge.
 */
const anywhere = (): Point => [0.15 + 0.7 * Math.random(), 0.2 + 0.6 * Math.random()];
const distance = ([x, y]: Point, [left, top]: Point) => Math.hypot((x - left) * 2, y - top);

/** A small game: the flyer goes to where the screen is touched, and catches the stars there. */
export function Game({ phone, game }: { phone: SimulatedPhone; game: string }) {
  const [marks, setMarks] = useState<Record<string, Mark>>({});
  const [flight, setFlight] = useState({ flyer: [0.5, 0.5] as Point, star: anywhere(), caught: 0 });
  const { sky, flyer } = worlds[game] ?? otherWorld;

  useEffect(() => {
    const subscription = phone.touches.subscribe(({ finger, isDown, ...touch }) => {
      // The rotation is read anew for each touch, because this subscription outlives many renders.
      // For the same reason both setters below take functions: values of the first render would be
      // stale here.
      const point = seenFrom(phone.scene.value.rotation, touch.point);
      setMarks(({ [finger]: last, ...others }) => {
        const path = last?.isDown ? [...last.path.slice(-LONGEST_PATH), point] : [point];
        // The number rises only when a touch follows a lifted finger: down, move and up all keep
        // 0, the next down makes 1. It is part of the key in the list, so a new touch gets a new
        // element.
        const count = last ? last.touch + Number(!last.isDown) : 0;
        return { ...others, [finger]: { path, isDown, touch: count } };
      });
      setFlight(({ star, caught }) =>
        distance(point, star) < REACH
          ? { flyer: point, star: anywhere(), caught: caught + 1 }
          : { flyer: point, star, caught },
      );
    });
    return () => subscription.unsubscribe();
  }, [phone]);

  const touchBy = (event: PointerEvent & { currentTarget: Element }, isDown: boolean) => {
    const point = seenFrom(phone.scene.value.rotation, pointUnder(event, event.currentTarget));
    phone.touches.next({ finger: 'Finger', point, isDown } satisfies Touch);
  };

  return (
    <div
      className={styles.game}
      style={{ background: `linear-gradient(${sky.join()})` }}
      onPointerDown={(event) => {
        // Moves and the release still arrive here when the pointer leaves the element; otherwise
        // the finger could stay down.
        event.currentTarget.setPointerCapture(event.pointerId);
        touchBy(event, true);
      }}
      onPointerMove={(event) => event.buttons && touchBy(event, true)}
      onPointerUp={(event) => touchBy(event, false)}
      onPointerCancel={(event) => touchBy(event, false)}
    >
      <svg className={styles.hills} viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden>
        <path d="M0 70Q15 40 32 66T60 58T84 62T100 48V100H0Z" />
        <path d="M0 84Q20 64 42 82T78 76T100 84V100H0Z" />
      </svg>
      <output className={styles.caught} aria-label="Stars">
        ★ {flight.caught}
      </output>
      <span className={styles.star} style={placeOf(flight.star)}>
        ★
      </span>
      <svg className={styles.flyer} style={placeOf(flight.flyer)} viewBox="0 0 100 100" aria-hidden>
        {flyer}
      </svg>
      <ul aria-label="Touches">
        {Object.entries(marks).map(([finger, mark]) => (
          <TouchMark key={`${finger} ${mark.touch}`} finger={finger} {...mark} />
        ))}
      </ul>
    </div>
  );
}

const placeOf = ([x, y]: Point) => ({ left: `${100 * x}%`, top: `${100 * y}%` });

/** Stays for a while, so that it can still be seen when a bench has stood over the phone. */
function TouchMark({ finger, path, isDown }: Mark & { finger: string }) {
  const [x = 0, y = 0] = path.at(-1) ?? [];
  return (
    <li className={styles.touch} data-down={isDown}>
      <svg viewBox="0 0 1 1" preserveAspectRatio="none" aria-hidden="true">
        <polyline points={path.join(' ')} />
      </svg>
      <span style={placeOf([x, y])}>
        <b data-above={y > 0.8}>{finger}</b>
      </span>
    </li>
  );
}
