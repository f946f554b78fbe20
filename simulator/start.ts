import { surround } from './accessories/surround';
import type { Open } from './panel/bench';
import { drawFrame, type Frame } from './panel/frame';
import { touchApp } from './panel/touch_app';
import { createPhone } from './phone/create_phone';
import { browserDisk } from './phone/disk';
import type { PhoneFront, SimulatedPhone } from './phone/simulated_phone';
import { memoryTexts, type TextStore } from './phone/storage';

/** The phone that the app runs on in a browser, around its screen. */
export function startPhone(screen: HTMLElement, open: Open) {
  console.info('No phone at globalThis.kitePhone: the simulated one starts');
  const phone = createPhone({}, browserTexts(), browserDisk());
  // Who asks for real accessories finds no simulated ones by low energy, also without Bluetooth.
  if (location.search.includes('radio=real')) phone.change({ radio: 'real' });
  else if (!navigator.bluetooth) phone.change({ radio: 'simulated' });
  const lookAround = surround(phone);
  const frame = drawFrame(screen);
  phone.front = frontOf(phone, frame);
  touchApp(phone, screen);
  takeBackKeys(phone);
  offerBench(phone, frame, open, lookAround);
  return phone;
}

/** The browser's storage. What that has no room for lasts until the page is left. */
function browserTexts(): TextStore {
  const rest = memoryTexts();
  let storage: Storage;
  try {
    storage = localStorage;
  } catch {
    return rest;
  }
  return {
    getItem: (name) => rest.getItem(name) ?? storage.getItem(name),
    setItem(name, text) {
      rest.removeItem(name);
      try {
        storage.setItem(name, text);
      } catch {
        rest.setItem(name, text);
      }
    },
    removeItem(name) {
      rest.removeItem(name);
      storage.removeItem(name);
    },
  };
}

function frontOf(phone: SimulatedPhone, frame: Frame): PhoneFront {
  const covers = () => import('./panel/covers');
  const front: PhoneFront = {
    ask: async (permission) => (await covers()).askPermission(phone, frame, permission),
    askForUpdate: async () => (await covers()).askForUpdate(phone, frame),
    openSettings: (page) => void covers().then((shown) => shown.openSettings(phone, frame, page)),
    screenSize() {
      const sides = [frame.screen.clientWidth, frame.screen.clientHeight];
      const pixels = sides.map((side) => Math.round(side * devicePixelRatio));
      return [Math.max(...pixels), Math.min(...pixels)];
    },
    closeApp: async () => (await covers()).showClosed(phone, frame),
    async play() {
      const { turned, bars } = frame.phone.dataset;
      front.turn('landscape');
      front.hideBars(true);
      await (await import('./play/play')).showPlay(phone, frame);
      front.turn(turned === 'landscape' ? turned : 'portrait');
      front.hideBars(bars === 'hidden');
    },
    turn(to) {
      frame.phone.dataset.turned = to;
      void tryOut(() => screen.orientation.lock(to));
    },
    hideBars(hidden) {
      frame.phone.dataset.bars = hidden ? 'hidden' : 'shown';
      if (hidden ? frame.fillsWindow.matches : document.fullscreenElement)
        void tryOut(() =>
          hidden ? document.documentElement.requestFullscreen() : document.exitFullscreen(),
        );
    },
  };
  return front;
}

/** For what many browsers refuse, or allow only now and then. */
async function tryOut(request: () => Promise<void>) {
  try {
    await request();
  } catch {}
}

/** How often the browser's back button reaches the app between two clicks of the user. */
const OWN_ENTRIES = 10;

/** The browser's back button and Escape are the phone's back key. */
function takeBackKeys(phone: SimulatedPhone) {
  // The back button passes over entries that a page adds without the user's doing.
  const keepEntries = () => {
    while (place() < OWN_ENTRIES) history.pushState(place() + 1, '');
    last = place();
  };
  const place = () => Number(history.state);
  let last = place();
  addEventListener('click', keepEntries, true);
  addEventListener('popstate', () => {
    const isBack = place() < last;
    last = place();
    if (!phone.running) history.go(-1 - last);
    else if (isBack) void phone.back();
  });
  addEventListener('keydown', ({ key, isComposing, defaultPrevented }) => {
    if (key === 'Escape' && !isComposing && !defaultPrevented) void phone.back();
  });
}

/** Beside the phone where there is room, else behind a handle at its edge. */
function offerBench(
  phone: SimulatedPhone,
  frame: Frame,
  open: Open,
  lookAround: ReturnType<typeof surround>,
) {
  const { bench, handle, fillsWindow } = frame;
  const uncover = () => {
    delete bench.dataset.open;
    frame.phone.inert = false;
    phone.closers.delete(uncover);
  };
  const draw = async () => {
    const [{ drawBench }, neighbours] = await Promise.all([import('./panel/bench'), lookAround()]);
    drawBench(bench, { phone, neighbours, open, isCover: fillsWindow.matches, uncover });
  };
  handle.onclick = () => {
    bench.dataset.open = '';
    frame.phone.inert = true;
    phone.closers.add(uncover);
    void draw();
  };
  fillsWindow.onchange = () => fillsWindow.matches || void draw();
  if (!fillsWindow.matches) void draw();
}
