/*
 * Checks the detection on whole sentences in German, Korean and both Chinese scripts, and on a
 * text too short to tell.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { detectMessageLanguage } from './detect_message_language';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['Kannst du bitte die Farbe meiner Tastatur ändern und sie heller machen?', 'de'],
  ['키보드 조명을 초록색으로 바꿔 주세요', 'kr'],
  ['请把我的键盘灯光调成绿色', 'cn'],
  ['請把我的鍵盤燈光調成綠色', 'tw'],
  // Too short to tell: the browser's language.
  ['ok', 'fr'],
])('"%s" is written in %s', async (text, language) => {
  // No sentence above is French, so a wrong fall back to the browser would show.
  vi.stubGlobal('navigator', { language: 'fr-CA' });
  expect(await detectMessageLanguage(text)).toBe(language);
});
