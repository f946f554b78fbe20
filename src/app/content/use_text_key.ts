import { useState } from 'preact/hooks';
import { type MessageKey, S } from '../text/s';

/** Which of the texts a page was opened with; still known when the language changes meanwhile. */
export const useTextKey = <Key extends MessageKey>(text: string, keys: readonly Key[]) =>
  useState(() => keys.find((key) => S[key] === text))[0];
