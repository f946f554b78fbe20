import { createElement } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ChangeNotifier } from '../change_notifier';
import { type EntryKind, NavigationStack, type Subject } from './navigation_stack';

let stack: NavigationStack;
const open = (kind: EntryKind = 'slide', dismissible = true) =>
  stack.open<string>(kind, createElement('p', null), { dismissible });
const openKinds = () => stack.entries.filter(({ leaving }) => !leaving).map(({ kind }) => kind);

beforeEach(() => {
  vi.useFakeTimers();
  stack = new NavigationStack();
  open('standard');
});

test('back closes what is on top and leaves the last page to the phone', async () => {
  const page = open();
  const sheet = open('sheet');
  expect([stack.back(), stack.back(), stack.back()]).toEqual([true, true, false]);
  expect(await Promise.all([page.closed, sheet.closed])).toEqual([undefined, undefined]);
  expect(stack.entries).toHaveLength(3); // two of them on their way out
  await vi.runAllTimersAsync();
  expect(stack.entries).toHaveLength(1);
});

test('a view that takes the back key, or may not be dismissed, stays open', () => {
  const onBack = vi.fn();
  open();
  stack.top?.backHandlers.push(onBack);
  expect(stack.back()).toBe(true);
  expect(onBack).toHaveBeenCalledOnce();
  open('sheet', false);
  expect(stack.back()).toBe(true);
  expect(openKinds()).toEqual(['standard', 'slide', 'sheet']);
});

test('an entry ends once, with its first result, wherever it lies', async () => {
  const sheet = open('sheet');
  open();
  sheet.close('first');
  sheet.close('second');
  expect(await sheet.closed).toBe('first');
  expect(openKinds()).toEqual(['standard', 'slide']);
});

test('a page that closes by itself takes its questions along, and nothing else', async () => {
  const page = open();
  const question = open('sheet');
  open('sheet', false);
  open();
  open('popup');
  page.close();
  expect(openKinds()).toEqual(['standard', 'sheet', 'slide', 'popup']);
  expect(await question.closed).toBeUndefined();
});

test('a page goes on when its first accessory comes, and begins anew with the next', () => {
  const subject: Subject = new ChangeNotifier();
  const come = (address: string) => {
    Object.assign(subject, { address }).notifyListeners();
    return [stack.entries[1]?.turns, ...openKinds()];
  };
  stack.open('slide', createElement('p', null), { subject });
  open('sheet');
  expect(come('one')).toEqual([0, 'standard', 'slide', 'sheet']);
  expect(come('one')).toEqual([0, 'standard', 'slide', 'sheet']);
  expect(come('two')).toEqual([1, 'standard', 'slide']);
});

test('a new start dismisses what was open before, and only that', async () => {
  const sheet = open('sheet', false);
  open('standard');
  stack.clearBelowTop();
  open('popup');
  expect(openKinds()).toEqual(['standard', 'sheet', 'standard', 'popup']);
  await vi.runAllTimersAsync();
  expect(openKinds()).toEqual(['standard', 'popup']);
  expect(await sheet.closed).toBeUndefined();
});
