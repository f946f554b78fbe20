import { afterEach, expect, test } from 'vitest';
import { appLocale, chooseLocale, loadLocale } from '../kit/locale';
import en from './en.json';
import more from './en_more.json';
import { format } from './format';
import { I18tUtil } from './i18t_util';
import { S as PartnerS } from './partner_s';
import { S } from './s';
import chinese from './zh_CN.json';

const english: Record<string, string> = { ...en, ...more };
const markers = (text: string) => text.split('%s').length - 1;

afterEach(() => loadLocale(['en']));

test('Chinese has every text but two, with the same places to fill', () => {
  const missing = Object.keys(english).filter((key) => !(key in chinese));
  expect(missing.sort()).toEqual(['device_prismo2_title', 'profile_type_error']);
  for (const [key, text] of Object.entries(chinese))
    expect([key, markers(text)]).toEqual([key, markers(english[key] ?? '')]);
});

test('blanks and line breaks that pages rely on are kept', () => {
  const edge = (text: string) => [/^\s*/.exec(text)?.[0], /\s*$/.exec(text)?.[0]];
  const cases: [string, string, string][] = [
    [S.appUpdateTitle, '', ' '],
    [S.advanceDialogBodily, '', ' '],
    [S.timeoutConnectErrorTitle1, '', ' \n'],
    [S.timeoutConnectErrorContent2, '', '\n\n'],
    [chinese.setNow, ' ', ''],
    [chinese.previewBtMarco, '', ' '.repeat(12)],
    [chinese.timeoutConnectErrorTitle3, '', '\n'],
    [chinese.timeoutConnectErrorContent3, '', '\n\n'],
    [chinese.policy_content, '\u3000\u3000', '\n'],
  ];
  for (const [text, start, end] of cases) expect([text, ...edge(text)]).toEqual([text, start, end]);
  expect(S.aiCoolerKuangTitle).toBe('Chill Vane\u00a02Pro');
  expect(chinese.activateStep1Title).toMatch(/^第一步 {2}\S/);
});

test.each([
  [['zh-Hant-TW', 'en-US'], 'zh_CN'],
  [['en-GB', 'zh-CN'], 'en'],
  [['pt-BR'], 'en'],
  [['pt-BR', 'de-AT', 'zh-CN'], 'de'],
  [['ug-CN'], 'zh_CN'],
  [['JA_jp'], 'ja'],
  [[], 'en'],
])('a phone set to %j uses %s', (phoneLocales, locale) => {
  expect(chooseLocale(phoneLocales)).toBe(locale);
});

test('the texts follow the language of the phone', async () => {
  const shown = () => [S.connecting, PartnerS.connecting, PartnerS.key_C, I18tUtil.PRISMO()];
  const inEnglish = ['Connecting', 'Connecting', 'NIL', 'Streamer'];
  expect(shown()).toEqual(inEnglish);

  let redrawn: string[] = [];
  const remove = appLocale.addListener(() => {
    redrawn = shown();
  });
  await loadLocale(['zh-HK']);
  expect(redrawn).toEqual(['连接中', '连接中', '空', '流彩']);
  expect(PartnerS.profile_type_error).toBe('Inconsistent configuration types');

  await loadLocale(['fr']);
  expect(redrawn).toEqual(inEnglish);
  remove();
});

test('the language that was chosen last stays, however long an earlier one takes', async () => {
  const earlier = loadLocale(['zh']);
  await loadLocale(['en']);
  await earlier;
  expect(S.mine).toBe('Mine');
});

test('addresses lead to the documents of the language', async () => {
  const address = () => new URL(S.privacyStatementUrl);
  expect(address().pathname).toBe('/res/doc/privacy_gearhold_ext.html');
  await loadLocale(['zh']);
  expect(address().protocol).toBe('https:');
  expect(address().pathname).toBe('/res/doc/privacy_kitekit.html');
  expect(address().search).toBe('?region=cn&lang=zh_CN');
});

test('a value is put in as it is written', () => {
  expect(format(S.dialogTitleDeleteGame, "$& $' %s")).toBe(
    `Are you sure you want to delete"$& $' %s"?`,
  );
  expect(format(PartnerS.ver_low, '1.2.0', '1.3.0', 'https://support.example')).toMatch(
    /is V1\.2\.0\. .* to V1\.3\.0 or higher\. \n\n.*: https:\/\/support\.example$/,
  );
});
