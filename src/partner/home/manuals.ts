import { settings } from '../../app/settings';
import type { Device } from '../pad/devices';

/** Where the manuals of each language lie. */
const stores: Record<string, string> = {
  en: settings.padManualHost,
  zh: settings.padManualHostChina,
  ja: settings.padManualHostAsia,
  ko: settings.padManualHostAsia,
  de: settings.padManualHostEurope,
  es: settings.padManualHostEurope,
  fr: settings.padManualHostEurope,
  it: settings.padManualHostEurope,
};

interface Manual {
  file: string;
  languages: string[];
  /** The English file for everybody else. */
  otherwise?: string;
}

const languages = ['en', 'zh', 'ja', 'ko'];
const manuals: { [Name in Device]?: Manual } = {
  devPrismo: { file: 'prismo', languages, otherwise: 'prismo_en' },
  devPrismoS: { file: 'prismo_s', languages, otherwise: 'prismo_en' },
  devPrismo2: { file: 'gp71', languages },
  devFerrox: {
    file: 'ferrox_pro',
    languages: Object.keys(stores),
    otherwise: 'ferrox_pro_user_manual',
  },
};

/** The address of a pad's manual for the readers of a language, if there is any. */
export function manualOf(device: Device, locale: string) {
  const manual = manuals[device];
  if (!manual) return undefined;
  const { file, languages, otherwise } = manual;
  const language = locale.slice(0, 2);
  if (languages.includes(language)) return `${stores[language]}/${file}_${language}.pdf`;
  return otherwise && `${stores.en}/${otherwise}.pdf`;
}
