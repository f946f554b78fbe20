import { expect, type Kite, test } from './kite';

async function setNews(kite: Kite, condition: string) {
  const services = await kite.bench('Services');
  await services.getByRole('combobox', { name: 'News' }).selectOption(condition);
}

test('a player pulls the news, reads on after a failure, and likes an article', async ({
  kite,
  page,
}) => {
  await kite.enter();
  await setNews(kite, 'Out of reach');
  await kite.open('newsCategoryPage');
  await expect(kite.button('Retry')).toBeVisible();
  await setNews(kite, 'Wrong types');
  await kite.button('Retry').click();
  await expect(kite.top).toContainText('0 Views');
  await setNews(kite, 'Works');
  await page.route(/gamebg/, (route) => route.fulfill({ body: '' }));

  const list = kite.top;
  const rows = list.getByRole('button', { name: / Views$/ });
  const pull = async () => {
    const { x, y } = (await list.boundingBox()) ?? { x: 0, y: 0 };
    await page.mouse.move(x + 200, y + 150);
    await page.mouse.down();
    await page.mouse.move(x + 200, y + 320, { steps: 8 });
    await page.mouse.up();
  };
  await pull();
  await expect(rows.first()).toContainText('The Tonelet speaks with new voices');
  const picture = list.locator('img').first();
  await expect(picture).toHaveAttribute('src', /^data:/);
  await page.unroute(/gamebg/);
  // The list shows for a moment that it is new before it can be pulled again.
  await expect(async () => {
    await pull();
    await expect(picture).toHaveAttribute('src', /gamebg/, { timeout: 500 });
  }).toPass();
  await setNews(kite, 'Out of reach');
  await expect(async () => {
    await pull();
    await expect(kite.text(/try again/)).toBeVisible({ timeout: 500 });
  }).toPass();
  await expect(rows).toHaveCount(10);

  await rows.last().scrollIntoViewIfNeeded();
  await page.mouse.wheel(0, 1000);
  await expect(kite.button('Retry')).toBeVisible();
  await setNews(kite, 'Works');
  await kite.button('Retry').click();
  await expect(rows).toHaveCount(11);

  await rows.first().click();
  const like = kite.button('Like');
  await like.click();
  await expect(like).toHaveAttribute('aria-pressed', 'false');
  await (await kite.bench('App')).getByRole('button', { name: 'Sign in' }).click();
  await like.click();
  await expect(like).toHaveText('1');
  await kite.back();
  await rows.first().click();
  await expect(like).toHaveAttribute('aria-pressed', 'true');
  await like.click();
  await expect(like).toHaveText('');
});

test('an article brings nothing that runs, covers the app or leaves it by itself', async ({
  kite,
  page,
  context,
}) => {
  await kite.enter();
  await kite.open('newsCategoryPage');
  await kite.button(/^An article from nobody knows where/).click();
  const article = page.getByRole('article');
  await expect(article).toContainText('This is the end of the article.');
  await expect(article.locator('iframe, form, input, [style], [onerror]')).toHaveCount(0);
  await article.getByText('A link that runs something').click();
  await expect(page).toHaveTitle('Kite Hangar');

  const opened = context.waitForEvent('page');
  await article.getByRole('link', { name: 'A link that leads outside' }).click();
  await expect((await opened).getByText('https://elsewhere.example/')).toBeVisible();
  await expect(article).toBeVisible();
});
