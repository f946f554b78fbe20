import { expect, test } from 'vitest';
import { isAllowed, numberOf } from './number_input_limit';

/** What a field holds after texts are put in one after another, each at the bar. */
const typed = (start: string, ...texts: string[]) =>
  texts.reduce((field, text) => {
    const caret = field.indexOf('|');
    const next = field.replace('|', `${text}|`);
    const content = (marked: string) => marked.replace('|', '');
    const isTaken = isAllowed(
      { text: content(field), caret },
      { text: content(next), caret: next.indexOf('|') },
    );
    return isTaken ? next : field;
  }, start);

test.each([
  ['|', ['3', '2', '0', '0', '0', '1'], '32000|'],
  ['|', ['3', '3', '0', '0', '0'], '3300|'],
  ['0|', ['5', '0'], '0|'],
  ['|0', ['5'], '5|0'],
  ['|5', ['0'], '0|5'],
  ['|', ['-', 'a', '12345'], '12345|'],
  ['|', ['54321', '35', '345'], '345|'],
])('into a field with %j come %j: it holds %j', (start, texts, held) => {
  expect(typed(start, ...texts)).toBe(held);
});

test('deleting is always allowed', () => {
  expect(isAllowed({ text: '105', caret: 1 }, { text: '05', caret: 0 })).toBe(true);
});

test.each([
  ['', 20],
  ['0', 0],
  ['40000', 32000],
  ['0123456789', 32000],
  ['1a', 20],
])('%j stands for %i', (text, value) => {
  expect(numberOf(text, 20)).toBe(value);
});
