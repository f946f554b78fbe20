import {
  type BrowserContext,
  test as base,
  expect,
  type Locator,
  type Page,
} from '@playwright/test';

export interface Place {
  x: number;
  y: number;
}

export async function centreOf(thing: Locator): Promise<Place> {
  const { x, y, width, height } = (await thing.boundingBox()) as DOMRect;
  return { x: x + width / 2, y: y + height / 2 };
}

/** What the phone keeps once the app has been entered. */
let entered: Awaited<ReturnType<BrowserContext['storageState']>> | undefined;

/** The app on its phone, and the bench beside it. */
export class Kite {
  constructor(readonly page: Page) {}

  /** A bench section by its name, unfolded. */
  async bench(name: string) {
    const section = this.page.getByRole('region', { name, exact: true });
    const details = section.locator('details');
    if (!(await details.evaluate((element: HTMLDetailsElement) => element.open)))
      await details.locator('summary').click();
    return section;
  }

  button = (name: string | RegExp) => this.page.getByRole('button', { name, exact: true });
  text = (text: string | RegExp) => this.page.getByText(text, { exact: true });

  /** Grants what the phone asks and accepts the consent, as a newcomer does; later roads go on there. */
  async enter() {
    const context = this.page.context();
    if (entered) await context.setStorageState(entered);
    await this.page.goto('/');
    if (!entered) {
      await this.button('Allow').click();
      await this.button('Allow').click();
      await this.page.getByRole('checkbox', { name: /read and agree/ }).check();
      await this.button('Agree').click();
    }
    await expect(this.button('Add')).toBeVisible();
    entered ??= await context.storageState();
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

  /** Lets so many milliseconds pass for the app, at once and with all that happens in them. */
  pass = (time: number) => this.page.clock.runFor(time);

  /** Waits for what takes the app a while: in its own time, which a busy machine doesn't stretch. */
  async comes(what: Locator, seconds = 60) {
    for (let second = 0; second < seconds && !(await what.isVisible()); second++)
      await this.pass(1000);
    await expect(what).toBeVisible();
  }

  /** Reads the guide that a first visit to the gamepad's or the keyboard's home brings. */
  async readGuide() {
    await this.button('Next').click();
    await this.button('Next').click();
    await this.button('Finish').click();
    // It takes the place of the page of all products.
    await expect(this.page.getByText('Select the device to connect')).toHaveCount(0);
  }

  /** Connects an accessory that lays keys over games, on a phone that allows that, and starts one. */
  async startFirstGame(product: string) {
    await this.page.addInitScript(() => {
      const allowed = { overlayPermission: true, backgroundStart: true };
      const activated = { usbDebugging: true, switchAppService: true };
      const settings = JSON.parse(localStorage.getItem('phone/settings') ?? '{}');
      const changed = { ...settings, ...allowed, ...activated };
      localStorage.setItem('phone/settings', JSON.stringify(changed));
    });
    await this.enter();
    await this.connect(product);
    await this.readGuide();
    await this.button('Add Games').click();
    await this.button('Lantern Race').click();
    await expect(this.page.getByRole('region', { name: /^(Gamepad|Keyboard)$/ })).toBeVisible();
  }

  /** Where the centre of something is, once it rests and can be touched. */
  async placeOf(thing: Locator) {
    await thing.click({ trial: true });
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

  /** The phone's back key. */
  back = () => this.page.keyboard.press('Escape');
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
