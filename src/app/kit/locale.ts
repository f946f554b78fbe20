import { type Messages, setTranslations } from '../text/s';
import { ChangeNotifier } from './change_notifier';
import { Log } from './log';

const locales = ['en', 'de', 'es', 'fr', 'it', 'ja', 'ko', 'ru', 'zh_CN'] as const;
export type Locale = (typeof locales)[number];

type Tables = Record<string, () => Promise<Messages>>;

/** The texts of each language but English, which is always there. They load when it is chosen. */
const tables: Tables[] = [
  import.meta.glob<Messages>(['../text/app/*.json', '!../text/app/en.json'], { import: 'default' }),
  import.meta.glob<Messages>(['../text/words/*.json', '!../text/words/en.json'], {
    import: 'default',
  }),
];

class AppLocale extends ChangeNotifier {
  name: Locale = 'en';
  /** The language that the texts are really in, as HTML names it. */
  lang = 'en';
}

/** The app's language. Notifies once its texts are there. */
export const appLocale = new AppLocale();

/** Takes the texts of the first language in the phone's list that the app knows. */
export function loadLocale(phoneLocales: readonly string[]) {
  appLocale.name = chooseLocale(phoneLocales);
  return loadTexts();
}

/** Adds the texts of a part of the app that isn't there from the start. */
export function addTexts(ofPart: Tables) {
  tables.push(ofPart);
  return loadTexts();
}

let loads = 0;

async function loadTexts() {
  const load = ++loads;
  const { name } = appLocale;
  let lang = 'en';
  let translations: Messages = {};
  try {
    const ofName = tables
      .flatMap(Object.entries)
      .filter(([path]) => path.endsWith(`/${name}.json`));
    translations = Object.assign({}, ...(await Promise.all(ofName.map(([, read]) => read()))));
    lang = name.replace('_', '-');
  } catch (error) {
    Log.i('loadLocale', error);
  }
  if (load !== loads) return;
  setTranslations(translations);
  appLocale.lang = lang;
  appLocale.notifyListeners();
}

export function chooseLocale(phoneLocales: readonly string[]): Locale {
  for (const phoneLocale of phoneLocales) {
    const locale = locales.find((name) => languageOf(name) === languageOf(phoneLocale));
    if (locale) return locale;
  }
  const isInChina = phoneLocales.some((phoneLocale) => /[-_]CN$/i.test(phoneLocale));
  return isInChina ? 'zh_CN' : 'en';
}

const languageOf = (locale: string) => locale.split(/[-_]/)[0]?.toLowerCase();
