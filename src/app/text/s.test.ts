import { afterEach, expect, test } from 'vitest';
import { addTexts, appLocale, chooseLocale, loadLocale } from '../kit/locale';
import agreed from './agreed.json';
import app from './app/en.json';
import { format } from './format';
import { I18tUtil } from './i18t_util';
import more from './more/en.json';
import { S as PartnerS } from './partner_s';
import { type Messages, S } from './s';
import words from './words/en.json';

afterEach(() => loadLocale(['en']));

const parts: Record<string, Messages> = { app, more, words };
const tables = Object.entries(
  import.meta.glob<Messages>('./*/*.json', { import: 'default', eager: true }),
).map(([path, table]) => {
  const [, part = '', language = ''] = path.split(/[/.]+/);
  return { part, language, table, source: parts[part] ?? {} };
});

const { inEnglish, ...quoted } = agreed;

const markers = (text: string) => text.split('%s').length - 1;

test.each(tables)(
  '$part/$language has texts that fit the English ones',
  ({ table, source, language }) => {
    const pinned: Messages = quoted[language as keyof typeof quoted] ?? {};
    for (const [key, text] of Object.entries(table).filter(([one]) => !(one in pinned))) {
      const original = source[key];
      if (original === undefined) throw new Error(`Nothing shows "${key}"`);
      expect([key, text.trim() !== '']).toEqual([key, true]);
      // Some languages leave out what the value tells.
      expect([key, markers(text) <= markers(original)]).toEqual([key, true]);
      // Pages set such a text apart from its neighbours by its line breaks.
      if (/^\n|\n$/.test(original)) expect([key, text]).toEqual([key, expect.stringMatching(/\n/)]);
    }
  },
);

test.each(Object.entries(quoted))('%s keeps the texts that are agreed', async (name, texts) => {
  const english: Messages = { ...PartnerS };
  const untranslated = Object.entries(inEnglish)
    .filter(([, languages]) => languages.includes(name))
    .map(([key]) => [key, english[key]] as const);
  await loadLocale([name.replace('_', '-')]);
  for (const [key, text] of [...untranslated, ...Object.entries(texts)])
    expect([key, PartnerS[key as keyof typeof PartnerS]]).toEqual([key, text]);
});

test.each(['ja', 'de', 'es', 'fr', 'it', 'ko', 'ru'])(
  '%s sets the names in the activation’s warning apart with the agreed signs',
  async (language) => {
    await loadLocale([language]);
    expect(S.activateWarningContent + S.activateWargingContent3).toMatch(/「」.*"$/s);
  },
);

test.each(tables.filter(({ part }) => part === 'words'))(
  'in $language every word of the app’s own is there',
  ({ table }) => expect(Object.keys(table)).toEqual(Object.keys(words)),
);

/** What has no place in a language's catalogs. */
const strays: Record<string, RegExp> = {
  // They are written without apostrophes.
  it: /['’]|\bN\b/,
  ko: /\bN\b/,
  // A blank where the line may not break.
  ru: /\d [а-я]| –/,
};

test.each(tables.filter(({ part, language }) => part !== 'words' && language in strays))(
  'nothing strays into $part/$language',
  ({ table, language }) =>
    expect(Object.values(table).filter((text) => strays[language]?.test(text))).toEqual([]),
);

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
  expect([S.connecting, appLocale.lang]).toEqual(['Connexion', 'fr']);
  await loadLocale(['pt']);
  expect(redrawn).toEqual(inEnglish);
  remove();
});

test('whoever waits for a language finds the one that was chosen meanwhile', async () => {
  const earlier = loadLocale(['zh']);
  void loadLocale(['fr']);
  await earlier;
  expect([S.connecting, appLocale.lang]).toEqual(['Connexion', 'fr']);
});

test('a part whose texts can’t be loaded changes nothing for the others', async () => {
  await loadLocale(['zh']);
  await addTexts({ './part/zh_CN.json': () => Promise.reject(new Error('lost')) });
  expect([S.mine, appLocale.lang]).toEqual(['我的', 'zh-CN']);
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
