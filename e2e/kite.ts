import { test as base, expect, type Locator, type Page, type Request } from '@playwright/test';
import type { Switches } from '../simulator/backends/switches';
import { defaultSettings, type PhoneSettings } from '../simulator/phone/phone_settings';

export interface Place {
  x: number;
  y: number;
}

export async function centreOf(thing: Locator): Promise<Place> {
  const { x, y, width, height } = (await thing.boundingBox()) as DOMRect;
  return { x: x + width / 2, y: y + height / 2 };
}

/** The share of a screen's width at which a place on it has its centre. */
export async function shareOf(place: Locator, screen: Locator) {
  const [a, b] = [await place.boundingBox(), await screen.boundingBox()];
  return a && b ? (a.x + a.width / 2 - b.x) / b.width : Number.NaN;
}

/** Whether a finger would take two places for one. */
export const near = (one: Place, other: Place) => Math.hypot(one.x - other.x, one.y - other.y) < 4;

const permissions = Object.fromEntries(
  Object.keys(defaultSettings.permissions).map((permission) => [permission, 'granted']),
);

/** What is set before the app starts for the first time. */
interface Before {
  settings?: Partial<PhoneSettings>;
  services?: Partial<Switches>;
}

/** The app on its phone, and the bench beside it. */
export class Kite {
  /** What is still being loaded: the app's clock doesn't hurry that. */
  private readonly underway = new Set<Request>();

  constructor(readonly page: Page) {
    page.on('request', (request) => this.underway.add(request));
    page.on('requestfinished', (request) => this.underway.delete(request));
    page.on('requestfailed', (request) => this.underway.delete(request));
  }

  /** A bench section by its name, unfolded. */
  async bench(name: string) {
    const section = this.page.getByRole('region', { name, exact: true });
    const details = section.locator('details');
    if (!(await details.evaluate((element: HTMLDetailsElement) => element.open)))
      await details.locator('summary').click();
    return section;
  }

  /** A button of the phone that can be touched: covered pages stay, and often have the same ones. */
  button = (name: string | RegExp) =>
    this.page
      .getByRole('button', { name, exact: true })
      .and(this.page.locator('.phone :not([inert] *)'));
  /** Words on the phone. */
  text = (text: string | RegExp) => this.page.locator('.phone').getByText(text, { exact: true });
  /** The page on top. */
  get top() {
    return this.page.locator('main:not([inert] *)').last();
  }

  /** Starts the app on a new phone, where its questions are answered and its terms accepted. */
  async enter({ settings, services }: Before = {}) {
    const kept = {
      'phone/settings': { permissions, ...settings },
      'phone/services': services ?? {},
      'app/preferences': { agree_privacy_policy: true },
    };
    await this.page.addInitScript((kept) => {
      if (origin === 'null') return; // It may keep nothing.
      for (const [name, record] of Object.entries(kept))
        localStorage[name] ??= JSON.stringify(record);
    }, kept);
    await this.page.goto('/');
    await this.isReady();
  }

  /** Starts the app anew, which then shows what the phone and the accessories have kept. */
  async restart() {
    await this.page.reload();
    await this.isReady();
  }

  /** The earbuds that every phone is paired with have come, and with them another front page. */
  private isReady = () => expect(this.page.getByRole('navigation')).toBeVisible();

  /** Opens a page by its name, as no button of the app does from everywhere. */
  async open(route: string) {
    const pages = this.page.getByRole('region', { name: 'Pages' });
    await pages.getByRole('button', { name: route, exact: true }).click();
  }

  /** Finds and connects a product, and opens its page. */
  async connect(product: string | RegExp) {
    await this.button('Add').click();
    await this.button(product).click();
    await this.button('Connect Now').click();
    await this.button('Finish').click();
    // It takes the place of the page of all products.
    await expect(this.page.getByText('Select the device to connect')).toHaveCount(0);
  }

  /** Connects a partner's pad, and opens a row of its home. */
  async openPad(pad: string, row: string) {
    await this.button('Add').click();
    await this.button(pad).click();
    await this.button('Connect Now').click();
    await this.button('Complete').click();
    await this.button(row).click();
  }

  /** Lets so many milliseconds pass for the app, at once and with all that happens in them. */
  async pass(time: number) {
    for (let left = time; left > 0; left -= 1000) {
      await expect.poll(() => this.underway.size).toBe(0);
      await this.page.clock.runFor(Math.min(left, 1000));
    }
  }

  /** Lets the app's time stand still, but for what `pass` lets pass. */
  async hold() {
    // The clock stops at once, but takes only a time that is still to come.
    const next = () => this.page.evaluate(() => Date.now() + 1);
    await expect(async () => this.page.clock.pauseAt(await next())).toPass({ intervals: [1] });
  }

  /** Does within a moment of the app's time what may take a busy machine seconds. */
  async atOnce(deeds: () => Promise<unknown>) {
    await this.hold();
    await deeds();
    await this.page.clock.resume();
  }

  /**
   * Waits for what takes the app a while: in its own time, which a busy machine doesn't stretch. What
   * lasts for less than a second needs shorter steps, in milliseconds.
   */
  async comes(what: Locator, step = 1000) {
    await this.hold();
    let left = 60_000;
    for (; left > 0 && !(await what.isVisible()); left -= step) await this.pass(step);
    await this.page.clock.resume();
    if (left <= 0) await expect(what).toBeVisible();
  }

  /** Reads the guide that a first visit to the gamepad's or the keyboard's home brings. */
  async readGuide() {
    await this.button('Next').click();
    await this.button('Next').click();
    await this.button('Finish').click();
    // It takes the place of the page of all products.
    await expect(this.page.getByText('Select the device to connect')).toHaveCount(0);
  }

  /** Connects an accessory that lays keys over games, on a phone that allows that. */
  async prepareToPlay(product: string) {
    const allowed = { overlayPermission: true, backgroundStart: true };
    await this.enter({ settings: { ...allowed, usbDebugging: true, switchAppService: true } });
    await this.connect(product);
    await this.readGuide();
  }

  /** Connects an accessory that lays keys over games, and starts one. */
  async startFirstGame(product: string) {
    await this.prepareToPlay(product);
    await this.addFirstGame();
  }

  async addFirstGame() {
    await this.button('Add Games').click();
    await this.button('Lantern Race').click();
    await expect(this.page.getByRole('region', { name: /^(Gamepad|Keyboard)$/ })).toBeVisible();
  }

  /** Where the centre of something is, once it rests and can be touched. */
  async placeOf(thing: Locator) {
    // What was found while another page came over it has to be looked for again.
    await expect(() => thing.click({ trial: true, timeout: 5000 })).toPass();
    return centreOf(thing);
  }

  /** Drags from one place to another. */
  async drag(from: Place, to: Place) {
    const { mouse } = this.page;
    await mouse.move(from.x, from.y);
    await mouse.down();
    await mouse.move((from.x + to.x) / 2, (from.y + to.y) / 2, { steps: 3 });
    await mouse.move(to.x, to.y, { steps: 3 });
    await mouse.up();
  }

  /** Drags something by so much; answers where its centre should be then. */
  async move(thing: Locator, by: Place) {
    const from = await this.placeOf(thing);
    const to = { x: from.x + by.x, y: from.y + by.y };
    await this.drag(from, to);
    return to;
  }

  /** The phone's back key. */
  back = () => this.page.keyboard.press('Escape');
}

/** What fingers do to a screen, as a mouse never does. The page needs `hasTouch`. */
export async function fingersOn(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  type Deed = 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel';
  /** Is given where all fingers are, or at the end those that lift; without any, all do. */
  const touch = (type: Deed, ...touchPoints: Place[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  /** Moves a finger by so much and leaves it there, while others rest. */
  const pull = async ({ x, y }: Place, by: Place, ...resting: Place[]) => {
    await touch('touchStart', ...resting, { x, y });
    for (let part = 0.1; part <= 1; part += 0.1)
      await touch('touchMove', ...resting, { x: x + by.x * part, y: y + by.y * part });
  };
  const swipe = async (from: Place, by: Place) => {
    await pull(from, by);
    await touch('touchEnd');
  };
  return { touch, pull, swipe };
}

/** How many seconds of the processor's time the app's scripts may take on a road. */
const WORK = 3;

/**
 * Every road also fails when the app logs an error, asks for something that is not there, or works
 * too much, which shows on a busy machine as well as on an idle one.
 */
export const test = base.extend<{ kite: Kite }>({
  kite: async ({ page }, use) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(error.message));
    page.on('console', (message) => {
      // The clock is put into every frame, and documents refuse all scripts.
      const isClock = message.text().startsWith("Blocked script execution in 'about:srcdoc'");
      if (message.type() === 'error' && !isClock) faults.push(message.text());
    });
    page.on('response', (response) => {
      if (response.status() >= 400) faults.push(`${response.status()} ${response.url()}`);
    });
    await page.clock.install();
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
    await use(new Kite(page));
    expect(faults).toEqual([]);
    const { metrics } = await devtools.send('Performance.getMetrics');
    const work = metrics.find(({ name }) => name === 'ScriptDuration')?.value;
    expect(work).toBeLessThan(WORK);
  },
});

export { expect };
