import { test as base, expect, type Page } from '@playwright/test';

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

  /** Grants what the phone asks and accepts the consent, as a newcomer does. */
  async enter() {
    await this.page.goto('/');
    await this.button('Allow').click();
    await this.button('Allow').click();
    await this.page.getByRole('checkbox', { name: /read and agree/ }).check();
    await this.button('Agree').click();
    await expect(this.button('Add')).toBeVisible();
  }

  /** Finds and connects a product, and opens its page. */
  async connect(product: string | RegExp) {
    await this.button('Add').click();
    await this.button(product).click();
    await this.button('Connect Now').click();
    await this.button('Finish').click();
  }

  /** The phone's back key. */
  back = () => this.page.keyboard.press('Escape');
}

/** Every road also fails when the app logs an error or asks for something that is not there. */
export const test = base.extend<{ kite: Kite }>({
  kite: async ({ page }, use) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(error.message));
    page.on('console', (message) => message.type() === 'error' && faults.push(message.text()));
    page.on('response', (response) => {
      if (response.status() >= 400) faults.push(`${response.status()} ${response.url()}`);
    });
    await use(new Kite(page));
    expect(faults).toEqual([]);
  },
});

export { expect };
