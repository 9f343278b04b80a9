/*
 * Tries the public functions of the texts against the real tables, with a plain event target in
 * place of the window. Each test gets freshly loaded modules, so no cached table or chosen
 * language carries over. A test sets `wanted`, calls `getStrings` to make the getter notice it,
 * and waits for the announcement before it looks at the table.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';

type Texts = typeof import('./index');
let texts: Texts;
let wanted: string | undefined;
const announced: string[] = [];

/** A window that only passes events on, as far as the getter needs one. */
const page = new EventTarget();
// Added once for the whole file, so `announced` is emptied between tests and never replaced.
page.addEventListener('languageChanged', (event) => announced.push((event as CustomEvent<string>).detail));

function breakTable(code: string) {
  // `doMock` is not hoisted and acts on later imports only; it works here because tables are
  // imported when first asked for.
  vi.doMock(`./strings_json_${code}`, () => {
    throw new Error('no connection');
  });
}

beforeEach(async () => {
  vi.resetModules();
  for (const code of ['cn', 'de']) vi.doUnmock(`./strings_json_${code}`);
  vi.stubGlobal('window', page);
  announced.length = 0;
  wanted = undefined;
  texts = await import('./index');
  // The reader looks at `wanted` on every call, so a plain assignment is enough to choose another
  // language.
  texts.registerLanguageReader(() => wanted);
});

/**
 * Waits for the first announcement only; a test that expects a second one has to wait for the full
 * list.
 */
const settled = () => soon(() => expect(announced.length).toBeGreaterThan(0));

test('a chosen language replaces the table once it has arrived, and is announced once', async () => {
  wanted = 'en';
  texts.getStrings();
  await settled();
  expect(texts.getStrings()).toBe(await texts.loadStringsTable('en'));
  expect(announced).toEqual(['en']);
});

test('a language without a table shows the Chinese texts, also at the very start', async () => {
  breakTable('de');
  wanted = 'no such language';
  texts.getStrings();
  await settled();
  expect(texts.getStrings()).toBe(await texts.loadStringsTable('cn'));
  expect(texts.getStrings().主页).toBe('主页');
  expect(texts.getCachedLanguages()).toEqual(['cn']);
  // The getter remembers the code that was asked for, not the Chinese one it fell back to.
  // Otherwise each call would load and announce again; the 20 ms leave time for such a second
  // event to show.
  texts.getStrings();
  await new Promise((done) => setTimeout(done, 20));
  expect(announced).toEqual(['no such language']);
  expect(await texts.loadStringsTable('de')).toBe(await texts.loadStringsTable('cn'));
});

test('the terms of use come in the chosen language, or in Chinese where it has none', async () => {
  const [chinese, english] = await Promise.all(['cn', 'en'].map(texts.loadTermsOfUse));
  expect([chinese?.split('\n')[0], english?.split('\n')[0]]).toEqual(['用户协议', 'Terms of Use']);
  expect(await texts.loadTermsOfUse('no such language')).toBe(chinese);
});

test('texts stay where not even the Chinese ones can be had', async () => {
  breakTable('cn');
  breakTable('de');
  wanted = 'en';
  texts.getStrings();
  await settled();
  wanted = 'de';
  texts.getStrings();
  // The failed change is announced as well, although the English table stays in place.
  await soon(() => expect(announced).toEqual(['en', 'de']));
  expect(texts.getStrings()).toBe(await texts.loadStringsTable('en'));
});

test('languages chosen during a load follow one after another', async () => {
  wanted = 'en';
  texts.getStrings();
  wanted = 'cn';
  // This call starts nothing, as English is still loading. Chinese is only picked up by the call
  // after the first announcement.
  texts.getStrings();
  await settled();
  texts.getStrings();
  await soon(() => expect(announced).toEqual(['en', 'cn']));
  expect(texts.getStrings().主页).toBe('主页');
});

test('a text and what is put behind it are parted where the language parts its words', () => {
  const joined = texts.languageCodes.map((code) => {
    wanted = code;
    return [code, texts.joinTexts('Q', 'x', 1)];
  });
  // Korean is not among the close ones: it parts its words with blanks, unlike Chinese and
  // Japanese.
  const isClose = ([, text]: string[]) => text === 'Qx1';
  expect(joined.filter(isClose).map(([code]) => code)).toEqual(['cn', 'tw', 'jp']);
  expect(new Set(joined.map(([, text]) => text))).toEqual(new Set(['Qx1', 'Q x 1']));
});

test('configuration names and codes fall back to Chinese', () => {
  expect(['日文', '日语', '英语', '世界语'].map(texts.languageNameToCode)).toEqual(['jp', 'jp', 'en', 'cn']);
  expect(['tr', 'zz'].map(texts.languageCodeToDisplayName)).toEqual(['Turkish', '中文简体']);
});
