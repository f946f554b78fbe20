import { once } from './once';

/** A browser lets the timers of a hidden page fire once a second; those of a worker go on. */
const timers = once(
  () =>
    new Worker(
      'data:text/javascript,onmessage=e=>setTimeout(()=>e.ports[0].postMessage(0),e.data)',
    ),
);

/** Lasts as long behind a game as in front of it. */
export const pause = (time: number) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, time);
    if (!globalThis.document?.hidden) return;
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => resolve(port1.close());
    timers().postMessage(time, [port2]);
  });
