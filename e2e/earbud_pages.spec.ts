import type { Locator } from '@playwright/test';
import { expect, test } from './kite';

/** A setting of a page: what the user does there. */
type Deed = (page: Locator) => Promise<void>;

const choose =
  (row: string, old: string, item: string): Deed =>
  async (page) => {
    await page.getByRole('button', { name: `${row} ${old}` }).click();
    const menu = page.page().getByRole('dialog');
    await menu.getByRole('button', { name: item, exact: true }).click();
    await expect(page.getByRole('button', { name: `${row} ${item}` })).toBeVisible();
  };
const tap =
  (name: string | RegExp): Deed =>
  (page) =>
    page.getByRole('button', { name }).first().click();
const loudest: Deed = (page) => page.getByRole('slider').press('End');

interface Family {
  name: string;
  touch: string;
  /** How many gestures can be changed, what all of them are given, and what is held then. */
  gestures: [count: number, action: string, held: RegExp];
  restored: RegExp;
  /** What is held then: a text, or the value under a label. */
  settings: [page: string, deed: Deed, held: RegExp | [label: string, value: string]][];
}
const families: Family[] = [
  {
    name: 'Varnel Kite Tonelet Pro',
    touch: 'twsNrEarphoneEvent',
    gestures: [12, 'Perform no actions', /(nothing · nothing.*){6}/],
    restored: /mode · mode.*noise · noise.*answer · answer.*reject · reject/,
    settings: [
      ['twsNrEarphoneAdvanced', choose('EQ Adjustment', 'Default', 'Jazz'), /Equaliser4/],
      ['twsNrEarphoneAdvanced', loudest, /Prompt volume16/],
      ['twsNrEarphoneAdvanced', tap('In-ear Status Detection'), /In-ear detectionoff/],
      ['twsNrEarphoneVoice', tap('Use 萌萌兔'), /Voice pack2/],
      [
        'twsNrEarphoneVoice',
        choose('Prompt Sound', 'Chinese', 'English'),
        /Prompt languageEnglish/,
      ],
    ],
  },
  {
    name: 'Varnel Kite Tonelet SE',
    touch: 'twsEK41EarphoneEvent',
    gestures: [8, 'Perform no actions', /(0 · 0.*){4}/],
    restored: /7 · 7.*3 · 4.*8 · 8.*9 · 9/,
    settings: [
      ['twsEK41EarphoneAdvanced', choose('EQ Adjustment', 'Default', 'Rock'), /Equaliser2/],
      ['twsEK41EarphoneVoice', choose('Prompt Sound', '-', 'English'), /Prompt languageEnglish/],
    ],
  },
  {
    name: 'Varnel Kite Tonelet Plus',
    touch: 'twsEK44EarphoneEvent',
    gestures: [6, 'Perform no actions', /tap0.*tap0.*tap0.*hold8.*tap0.*tap0.*tap0.*hold8/],
    restored: /tap1.*tap2.*tap7.*hold8.*tap1.*tap3.*tap7.*hold8/,
    settings: [
      ['twsEK44EarphoneAdvanced', choose('EQ Adjustment', 'Default', 'Popular'), /Equaliser2 /],
      ['twsEK44EarphoneAdvanced', choose('EQ Adjustment', 'Popular', 'Bass'), /Equaliser4 /],
      ['twsEK44EarphoneAdvanced', tap('In-ear Status Detection'), ['In-ear detection', '1']],
      ['twsEK44EarphoneEvent', tap('Touch Event'), ['Touch gestures', '1']],
      ['twsEK44EarphoneEvent', tap('Touch Event'), ['Touch gestures', '0']],
      ['twsEK44EarphoneVoice', loudest, /Prompt volume16/],
      ['twsEK44EarphoneVoiceChange', choose('Prompt Sound', 'Chinese', 'English'), ['Voice', '1']],
    ],
  },
  {
    name: 'Varnel Kite Tonelet Max',
    touch: 'twsEK50EarphoneEvent',
    gestures: [3, 'Siri Assistant', /6 4 0 0 5 3 0 0 2 0 2 2/],
    restored: /6 4 0 0 5 3 0 0 1 0 7 2/,
    settings: [
      ['twsEK50EarphoneAdvanced', choose('EQ Adjustment', 'Default', 'Village'), /Equaliser5/],
      ['twsEK50EarphoneVoice', loudest, /Prompt volume100/],
      ['twsEK50EarphoneVoiceChange', choose('Prompt Sound', 'Chinese', 'English'), ['Voice', '0']],
    ],
  },
];

for (const { name, touch, gestures, restored, settings } of families)
  test(`${name}: takes all gestures and settings, and keeps them`, async ({ kite, page }) => {
    await kite.enter();
    await kite.connect(name);
    const earbuds = await kite.bench(name);
    const { top } = kite;
    for (const [route, deed, held] of settings) {
      await kite.open(route);
      await deed(top);
      if (held instanceof RegExp) await expect(earbuds).toContainText(held);
      else await expect(earbuds.getByRole('combobox', { name: held[0] })).toHaveValue(held[1]);
    }
    const [count, action, held] = gestures;
    const rows = top.getByRole('region', { name: /Control$/ }).getByRole('button');
    await kite.open(touch);
    await expect(rows).toHaveCount(count);
    for (const row of await rows.all()) {
      await row.click();
      await page.getByRole('dialog').getByRole('button', { name: action }).click();
      await expect(row).toHaveText(action);
    }
    await expect(earbuds).toContainText(held);

    await kite.restart();
    await kite.bench(name);
    await kite.open(touch);
    await expect(rows.last()).toHaveText(action);
    const refusal = earbuds.getByRole('switch', { name: 'Refuse the next change' });
    await refusal.check();
    const restore = async () => {
      await kite.button('Restore Default Settings').click();
      await kite.button('Confirm').click();
    };
    await restore();
    await expect(refusal).not.toBeChecked();
    await expect(rows.last()).toHaveText(action);
    await restore();
    await expect(earbuds).toContainText(restored);

    await earbuds.getByRole('switch', { name: 'On and near' }).uncheck();
    await expect(top.getByText('The earphones are disconnected')).toBeVisible();
    await expect(kite.button('Restore Default Settings')).toBeDisabled();
  });

test('the user pulls the ten bands of the EK44 earbuds, which keep them', async ({
  kite,
  page,
}) => {
  const name = 'Varnel Kite Tonelet Plus';
  await kite.enter();
  await kite.connect(name);
  const earbuds = await kite.bench(name);
  const band = page.getByRole('slider', { name: '125Hz' });
  const openBands = async () => {
    await kite.open('twsEK44EarphoneAdvanced');
    await kite.button(/^EQ Adjustment/).click();
    await kite.button('Adjust Equalizer').click();
  };
  await openBands();
  await band.hover();
  await page.mouse.down();
  await band.hover({ position: { x: 10, y: 0 } });
  await expect(earbuds).toContainText('Equaliser0 (0,0,0,');
  await page.mouse.up();
  await expect(earbuds).toContainText('Equaliser7 (0,0,12,0,');
  await earbuds.getByRole('switch', { name: 'Refuse the next change' }).check();
  await kite.button('Reset').click();
  await expect(earbuds.getByRole('switch', { name: /^Refuse/ })).not.toBeChecked();
  await expect(band).toHaveAttribute('aria-valuenow', '12');
  await kite.back();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await kite.restart();
  await openBands();
  await expect(band).toHaveAttribute('aria-valuenow', '12');
  await kite.bench(name);
  await kite.button('Reset').click();
  await expect(earbuds).toContainText('Equaliser7 (0,0,0,');
});
