/*
 * Checks how keys and server messages become English texts: a known key is translated, an unknown
 * text stands for itself, and what cannot be read ends as the fallback.
 */
import { beforeAll, expect, test } from 'vitest';
import { soon } from '../../tests/support/soon';
import { getStrings, registerLanguageReader } from './strings_getter';
import { sentenceOf, textOf } from './text_of';

beforeAll(async () => {
  registerLanguageReader(() => 'en');
  // The cases compare English sentences, so none may run before the table answers in English.
  await soon(() => expect(getStrings().登录).toBe('Login'));
});

const fallback = 'Registration failed. Please try again.';
// `taken` is no key, so the field's own name is looked up; the HTML page exceeds 300 characters
// and gives the fallback.
test.each([
  ['请先登录', 'Please log in first'],
  ['maintenance until noon', 'maintenance until noon'],
  ['网络连接失败', 'The server does not answer. Check your internet connection and try again.'],
  ['__proto__', '__proto__'],
  [{ email: 'the mailbox has been registered' }, 'This email address is registered already. Please log in.'],
  [{ 邮箱: 'taken' }, 'Email'],
  [{ constructor: { name: 'x' } }, fallback],
  [undefined, fallback],
  [7, fallback],
  [`<html>${'x'.repeat(1000)}</html>`, fallback],
])('the server message %j becomes "%s"', (message, sentence) => {
  expect(sentenceOf(message, '注册失败')).toBe(sentence);
});

test('no key reaches what every object has', () => {
  // `toString` is inherited, not the table's own, so the key comes back unchanged.
  expect(textOf('toString')).toBe('toString');
});
