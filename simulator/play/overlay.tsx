import { Check, ChevronUp, Menu, Pencil, X } from 'lucide-preact';
import { useState } from 'preact/hooks';
import type { BenchRow } from '../panel/bench_row';
import { Rows } from '../panel/rows';
import type { Scene } from '../phone/scene';
import type { SimulatedPhone } from '../phone/simulated_phone';
import type { Point } from '../phone/touches';
import styles from './overlay.module.css';
import { pointUnder } from './places';

export interface OverlayProps {
  phone: SimulatedPhone;
  scene: Scene;
  /** Goes back to the app. */
  leave(): void;
}

/** A key as the overlay draws it over the game. */
export interface DrawnKey {
  name: string;
  /** Of the button's picture. */
  picture: string;
  point: Point;
  /** A share of the screen's height. */
  width?: number;
  move(point: Point): void;
}

interface Props {
  name: string;
  battery: number;
  keys: DrawnKey[];
  /** Takes the keys where they have been moved to, or gives them their places back. */
  save(): void;
  cancel(): void;
  rows(): BenchRow[];
  /** The rows are about to be read. */
  onOpen(): void;
}

/** The keys of an accessory over the game, and a bar with all that can be done about them. */
export function Overlay({ name, battery, keys, save, cancel, rows, onOpen }: Props) {
  const [isMoving, setMoving] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const end = (finish: () => void) => () => {
    setMoving(false);
    finish();
  };
  function unfold() {
    if (!isOpen) onOpen();
    setOpen(!isOpen);
  }

  return (
    <section aria-label={name} className={styles.overlay} data-moving={isMoving}>
      {keys.map((key) => (
        <Key key={key.name} {...key} />
      ))}
      <div className={styles.bar}>
        <span>{name}</span>
        <output aria-label="Battery">{battery < 0 ? '–' : `${battery} %`}</output>
        {isMoving ? (
          <>
            <Tool label="Save" icon={Check} onClick={end(save)} />
            <Tool label="Cancel" icon={X} onClick={end(cancel)} />
          </>
        ) : (
          <Tool label="Move keys" icon={Pencil} onClick={() => setMoving(true)} />
        )}
        <Tool label={isOpen ? 'Less' : 'More'} icon={isOpen ? ChevronUp : Menu} onClick={unfold} />
      </div>
      {isOpen && (
        <div className={styles.panel}>
          <Rows read={rows} />
        </div>
      )}
    </section>
  );
}

function Tool({ label, icon: Icon, onClick }: { label: string; icon: typeof X; onClick(): void }) {
  return (
    <button type="button" aria-label={label} onClick={onClick}>
      <Icon size={20} />
    </button>
  );
}

function Key({ name, picture, point: [x, y], width = 0.13, move }: DrawnKey) {
  const follow = (event: PointerEvent & { currentTarget: HTMLElement }) => {
    const screen = event.currentTarget.parentElement;
    if (event.buttons && screen) move(pointUnder(event, screen).map(within) as [number, number]);
  };
  return (
    <button
      type="button"
      className={styles.key}
      aria-label={name}
      style={{ left: `${100 * x}%`, top: `${100 * y}%`, width: `${100 * width}cqmin` }}
      onPointerDown={(event) => event.currentTarget.setPointerCapture(event.pointerId)}
      onPointerMove={follow}
    >
      <img src={`./svg/btn_${picture}_normal.svg`} alt="" />
    </button>
  );
}

const within = (share: number) => Math.min(1, Math.max(0, share));
