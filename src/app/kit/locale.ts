import { type Messages, setTranslations } from '../text/s';
import { ChangeNotifier } from './change_notifier';
import { Log } from './log';

const locales = ['en', 'de', 'es', 'fr', 'it', 'ja', 'ko', 'ru', 'zh_CN'] as const;
export type Locale = (typeof locales)[number];

/** One line for each translated language; the others show English. */
const tables: Partial<Record<Locale, () => Promise<{ default: Messages }>>> = {
  zh_CN: () => import('../text/zh_CN.json'),
};

class AppLocale extends ChangeNotifier {
  name: Locale = 'en';

  /** The language that the texts are really in, as HTML names it. */
  get lang() {
    return tables[this.name] ? this.name.replace('_', '-') : 'en';
  }
}

/** The app's language. Notifies once its texts are there. */
export const appLocale = new AppLocale();

/** Takes the texts of the first language in the phone's list that the app knows. */
export async function loadLocale(phoneLocales: readonly string[]) {
  const name = chooseLocale(phoneLocales);
  appLocale.name = name;
  let translations: Messages = {};
  try {
    translations = (await tables[name]?.())?.default ?? {};
  } catch (error) {
    Log.i('loadLocale', error);
  }
  if (appLocale.name !== name) return;
  setTranslations(translations);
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
