import { expect, test } from 'vitest';
import { S } from './partner_s';

/** What players see: the developers' page and a wrong name's are none of theirs. */
const files = import.meta.glob<string>(
  [
    '/src/{app,partner}/**/*.{ts,tsx}',
    '!/src/**/*.test.*',
    '!/src/app/content/net_test/**',
    '!/src/app/shell/unknown_page.tsx',
  ],
  { query: '?raw', import: 'default', eager: true },
);

/** Names, what earbuds say, keys and units, and what is compared, sent or stored. */
const allowed = [
  /^Varnel Kite/,
  /^(English|Game mode on, ready to fight)$/,
  /^(-?\d+DB|Cup|Fn|ANC|GLOAM HERON)$/,
  /^(快速|中等|缓慢|日|号|王|\*重要更新\*|网络请求失败|服务器异常)$/,
];

const patterns = [
  // What a page says between its tags, or before a value.
  />\s*([^<>{}]*\p{L}{2}[^<>{}]*?)\s*<\//gu,
  /(?:^|>)\s*(\p{Lu}[\p{L} ]+) \{/gu,
  // What is read or heard, as an attribute or in an object.
  /\b(?:title|subtitle|label|content|description|hint|placeholder|alt|button)(?:=|: )['"`]([^'"`\n]*\p{L}{2}[^'"`\n]*)['"`]/gu,
  // Where keys and pictures have names too, those of players begin with a capital.
  /\b(?:kind|name)(?:=|: )['"`](\p{Lu}[^'"`\n]*\p{L}[^'"`\n]*)['"`]/gu,
  // What reads like a sentence, wherever it stands.
  /['"`](\p{Lu}\p{Ll}* \p{Ll}[^'"`\n]*)['"`]/gu,
  // Letters that no name in the code has.
  /['"`]([^'"`\n]*[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Hangul}\p{sc=Cyrillic}][^'"`\n]*)['"`]/gu,
];

test('no page, sheet or model has words that no other language can replace', () => {
  const found = Object.entries(files).flatMap(([path, text]) =>
    text
      .split('\n')
      .filter((line) => !/(Log\.\w|say|log|Error|wrong)\(|^\s*(\/\/|\/?\*)/.test(line))
      .flatMap((line) => patterns.flatMap((pattern) => [...line.matchAll(pattern)]))
      .map(([, words = '']) => words)
      .filter((words) => !(words in S) && !allowed.some((pattern) => pattern.test(words)))
      .map((words) => `${path.replace(/.*\//, '')}: ${words}`),
  );
  expect(found).toEqual([]);
});
