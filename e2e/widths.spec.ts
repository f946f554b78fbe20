import { expect, test } from './kite';

/** What other phones cut off, let stick out, break or part, though the usual one has room for it. */
function findFaults() {
  const phone = document.querySelector('.phone') as HTMLElement;
  const elements = [...phone.querySelectorAll('.screen :not([inert], [inert] *, svg *)')];
  const rowsOf = (boxes: Iterable<DOMRect>) =>
    new Set(Array.from(boxes, ({ top }) => Math.round(top))).size;

  const lookAt = (element: Element) => {
    const { display, flexDirection, fontSize, overflowX, overflowY } = getComputedStyle(element);
    const { clientWidth, clientHeight, scrollWidth, scrollHeight, children } = element;
    const words = document.createRange();
    words.selectNodeContents(element);
    const isPair =
      children.length === 2 && element.querySelectorAll(':scope > button').length === 2;
    return {
      fontSize,
      isCut: overflowY === 'hidden' && scrollHeight > clientHeight + 1,
      sticksOut: overflowX !== 'auto' && clientWidth > 0 && scrollWidth > clientWidth + 1,
      lines: element.closest('button') && !children.length ? rowsOf(words.getClientRects()) : 0,
      isParted:
        isPair &&
        display === 'flex' &&
        flexDirection === 'row' &&
        rowsOf(Array.from(children, (child) => child.getBoundingClientRect())) > 1,
    };
  };
  const lookAll = (width: number) => {
    const sides = [width, width * 2.16];
    if (phone.dataset.turned === 'landscape') sides.reverse();
    [phone.style.width, phone.style.height] = sides.map((side) => `${side}px`) as [string, string];
    return elements.map(lookAt);
  };
  const usual = lookAll(375);
  return [320, 430, 480].flatMap((width) =>
    lookAll(width).flatMap((look, index) => {
      const before = usual[index] as typeof look;
      const faults = [
        look.isCut && !before.isCut && 'cuts',
        look.sticksOut && !before.sticksOut && 'lets stick out',
        // Words of one size on every phone need more lines on a narrow one.
        look.lines > before.lines && look.fontSize !== before.fontSize && 'breaks',
        look.isParted && 'parts',
      ].filter(Boolean);
      const { className, textContent } = elements[index] as Element;
      return faults.map((fault) => `${width} ${fault} ${className}: ${textContent}`);
    }),
  );
}

test('no page breaks or cuts on one phone what has room on another', async ({ kite, page }) => {
  await kite.enter();
  const worse: Record<string, string[]> = {};
  const look = async (name: string) => {
    await kite.pass(1000);
    const faults = await page.evaluate(findFaults);
    if (faults.length) worse[name] = faults;
    await kite.back();
    await kite.pass(500);
  };
  await kite.connect('One-handed mechanical gaming keyboard');
  await kite.readGuide();
  await look('the home of the keyboard');
  await kite.connect('Varnel Kite Tonelet Plus');
  const pages = page.getByRole('region', { name: 'Pages' }).getByRole('button');
  for (const name of await pages.allTextContents()) {
    if (/splash|toolHomePage|webviewPage|statementPage|Instruction$/.test(name)) continue;
    await kite.open(name);
    await look(name);
  }
  expect(worse).toEqual({});
});

test('the tab of the lesson that is shown stays in sight where not all find room', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await kite.connect('Varnel Kite Tonelet Pro');
  await kite.button('Operation Tutorial').click();
  await page.locator('.phone').evaluate((phone) => {
    phone.style.width = '320px';
  });
  await kite.button('Noise Reduction Tutorial').click();
  const current = kite.top.locator('nav [aria-current=true]');
  await expect(current).toHaveText(/^Noise/);
  await (await kite.bench('Phone')).getByLabel('Language').selectOption('German');
  await expect(current).toHaveText(/^Geräusch/);
  await expect(current).toBeInViewport({ ratio: 0.9 });
});
