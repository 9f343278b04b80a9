/*
 * Checks that stored JSON is read back, and that missing, null and broken text all read as
 * undefined.
 */
import { expect, test } from 'vitest';
import { LocalStorageUtil, WebLoaclKey } from './local_storage';

test.each([
  { text: 'false', value: false },
  { text: '[{"id":"a"}]', value: [{ id: 'a' }] },
  { text: 'null', value: undefined },
  { text: '{broken', value: undefined },
  { text: undefined, value: undefined },
])('$text is read as $value', ({ text, value }) => {
  localStorage.clear();
  // Without a text the key stays unset, which takes the path of a missing value.
  if (text) localStorage.setItem(WebLoaclKey.IOTSwitch, text);
  expect(LocalStorageUtil.getLocalStorage(WebLoaclKey.IOTSwitch)).toEqual(value);
});

test('a stored value comes back', () => {
  LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, false);
  // A stored false must not turn into undefined: the reader replaces null alone, not every falsy
  // value.
  expect(LocalStorageUtil.getLocalStorage(WebLoaclKey.IOTSwitch)).toBe(false);
  LocalStorageUtil.removeLocalStorage(WebLoaclKey.IOTSwitch);
  expect(LocalStorageUtil.getLocalStorage(WebLoaclKey.IOTSwitch)).toBeUndefined();
});
