import { type Messages, setTranslations } from '../text/s';
import { ChangeNotifier } from './change_notifier';
import { Log } from './log';

const locales = ['en', 'de', 'es', 'fr', 'it', 'ja', 'ko', 'ru', 'zh_CN'] as const;
export type Locale = (typeof locales)[number];

type Tables = Record<string, () => Promise<Messages>>;

/** The texts of each language but English, which is always there. They load when it is chosen. */
const ownTexts: Tables = import.meta.glob<Messages>(
  ['../text/{app,words}/*.json', '!../text/*/en.json'],
  { import: 'default' },
);
/** Those of the parts that have come since the start. */
const partTexts: Tables[] = [];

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
  partTexts.push(ofPart);
  return loadTexts();
}

/** The latest load, which those before it wait for: whoever they let in finds the texts there. */
let loading: Promise<void>;

function loadTexts() {
  const load: Promise<void> = readTexts(appLocale.name).then(([lang, translations]) => {
    if (load !== loading) return loading;
    setTranslations(translations);
    appLocale.lang = lang;
    appLocale.notifyListeners();
  });
  loading = load;
  return load;
}

/** A part without its texts is English; without those of the app everything is. */
async function readTexts(name: Locale): Promise<[lang: string, Messages]> {
  const [own, ...parts] = await Promise.all(
    [ownTexts, ...partTexts].map((tables) => textsIn(tables, name)),
  );
  return own ? [name.replace('_', '-'), Object.assign({}, own, ...parts)] : ['en', {}];
}

async function textsIn(tables: Tables, name: Locale): Promise<Messages | undefined> {
  const ofName = Object.entries(tables).filter(([path]) => path.endsWith(`/${name}.json`));
  try {
    return Object.assign({}, ...(await Promise.all(ofName.map(([, read]) => read()))));
  } catch (error) {
    Log.i('loadLocale', error);
    return undefined;
  }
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
