import styles from './frame.module.css';

function add<Tag extends keyof HTMLElementTagNameMap>(place: Element, tag: Tag, name?: string) {
  const element = place.appendChild(document.createElement(tag));
  if (name) element.className = name;
  return element;
}

/** Completes the phone around its screen, and makes a place for the bench. */
export function drawFrame(screen: HTMLElement) {
  const phone = screen.parentElement as HTMLElement;
  phone.className += ` ${styles.frame}`;

  /** What the phone shows over the app. */
  const covers = add(phone, 'div', styles.covers);
  const bars = add(phone, 'div', styles.bars);
  bars.ariaHidden = 'true';
  const clock = add(bars, 'span');
  const tick = () => {
    clock.textContent = new Date().toLocaleTimeString([], { hour: 'numeric', minute: '2-digit' });
  };
  tick();
  setInterval(tick, 10_000);
  add(bars, 'span', styles.battery);

  const handle = add(phone, 'button', styles.handle);
  handle.ariaLabel = 'Open the bench';
  const bench = add(document.body, 'aside', styles.bench);
  bench.ariaLabel = 'Bench';
  /** The same condition as in the style sheet. */
  const fillsWindow = matchMedia('not ((min-width: 760px) and (min-height: 480px))');
  return { phone, screen, covers, handle, bench, fillsWindow };
}

export type Frame = ReturnType<typeof drawFrame>;
