import { settings } from '../settings';
import app from './app/en.json';
import words from './words/en.json';

export const english = { ...app, ...words };
export type MessageKey = keyof typeof english;
export type Messages = Readonly<Record<string, string>>;

/** The tables hold these addresses from their path on. */
const hosts: Messages = {
  UserAgreement_url: settings.documentHost,
  customerStatementUrl: settings.documentHost,
  privacyStatementUrl: settings.documentHost,
  feedbackUrl: settings.questionnaireHost,
};

let translations: Messages = {};

export function setTranslations(messages: Messages) {
  translations = messages;
}

/** The texts of an English table, each in the chosen language or else in English. */
export function textsOf<Key extends string>(english: Readonly<Record<Key, string>>) {
  const texts = {};
  for (const key in english) {
    const get = () => (hosts[key] ?? '') + (translations[key] ?? english[key]);
    Object.defineProperty(texts, key, { enumerable: true, get });
  }
  return texts as Readonly<Record<Key, string>>;
}

/** Every text that the app's own pages show. New ones go into `words/`, in every language. */
export const S = textsOf(english);

/** What stays in sight while the language changes: a text's key, or what reads the text anew. */
export type Words = MessageKey | (() => string);

export const wordsOf = (words: Words) => (typeof words === 'string' ? S[words] : words());
