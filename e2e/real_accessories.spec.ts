import { Ek44Earbuds } from '../simulator/accessories/ek44/ek44_earbuds';
import { Gamepad } from '../simulator/accessories/gamepad/gamepad';
import { Keyboard } from '../simulator/accessories/keyboard/keyboard';
import { type PadType, padTypes } from '../simulator/accessories/partner_pads/pad_types';
import { PartnerPad } from '../simulator/accessories/partner_pads/partner_pad';
import { memoryTexts } from '../simulator/phone/storage';
import { findChromium } from '../tools/chromium.mjs';
import { EmulatedRadio } from './emulated_radio';
import { expect, test } from './kite';

// As most browsers are set, they don't tell what a device advertises.
const args = ['--disable-gpu', '--enable-features=WebBluetooth'];
test.use({ launchOptions: { executablePath: findChromium(), args } });

const [, gp72] = padTypes as [PadType, PadType];
for (const [product, accessory, version] of [
  ['Varnel Kite GP72', new PartnerPad(gp72, '72:00:00:00:00:01', memoryTexts()), /GP72_2.1.4/],
  ['RavoViv 3 L', new Gamepad(), /HQ19210101V1/],
  ['One-handed mechanical gaming keyboard', new Keyboard(), /K103/],
  ['Varnel Kite Tonelet Plus', new Ek44Earbuds(), /1.0.12/],
] as const)
  test(`${product}: a real one is found and read`, async ({ kite, page, browser }) => {
    const emulated = await EmulatedRadio.open(browser, page, accessory);
    await kite.enter({ settings: { radio: 'real' } });
    await emulated.switchOn();
    await kite.button('Add').click();
    await Promise.all([emulated.answer('choose'), kite.button(product).click()]);
    await kite.button('Connect Now').click();
    await kite.button(/^(Finish|Complete)$/).click();
    await expect(kite.text(version)).toBeVisible();
    await emulated.close();
  });
