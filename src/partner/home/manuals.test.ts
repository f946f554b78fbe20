import { expect, test } from 'vitest';
import { manualOf } from './manuals';

test.each([
  ['devPrismo2', 'zh_CN', 'https://pad-manuals.kitehangar.example/gp71_zh.pdf'],
  ['devPrismo2', 'ko', 'https://pad-manuals-asia.kitehangar.example/gp71_ko.pdf'],
  ['devPrismo2', 'de', undefined],
  ['devPrismo2Lite', 'en', undefined],
  ['devPrismoS', 'ru', 'https://pad-manuals-en.kitehangar.example/prismo_en.pdf'],
  ['devFerrox', 'it', 'https://pad-manuals-europe.kitehangar.example/ferrox_pro_it.pdf'],
  ['devNone', 'en', undefined],
] as const)('readers of a manual: %s in %s', (device, locale, address) => {
  expect(manualOf(device, locale)).toBe(address);
});
