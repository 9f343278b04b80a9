/*
 * Runs `configure` with and without a desktop shell, and checks the title, the languages and the
 * zoom that come of it. The shell, the stored language and the window's measures are set up
 * through globals, while the store is shared by all tests.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { appStore } from '../../store';
import type { CompanyConfig } from '../shell/desktop_shell';
import { recordingShell } from '../shell/test_support/recording_shell';
import { browserLanguage, configure } from './configure';

beforeEach(() => {
  // Also takes away the shell of the test before; without one `configure` goes the browser's way.
  vi.unstubAllGlobals();
  localStorage.clear();
  vi.stubGlobal('document', { title: '' });
  vi.stubGlobal('innerHeight', 830);
  vi.stubGlobal('devicePixelRatio', 1.5);
  // A configured name overwrites this, so it is set again for the row that expects it as the
  // title.
  appStore.driverDisplayName = 'Zentoro';
});

describe('the desktop program', () => {
  const both = ['中文简体', '英语'];
  test.each<[string, CompanyConfig | undefined, object]>([
    ['with all names', { productName: 'Full Name', displayName: 'Short' }, { title: 'Full Name' }],
    ['with its short name alone', { displayName: 'Short' }, { title: 'Short Driver' }],
    ['without a configuration', undefined, { title: 'Zentoro', languages: both, code: 'cn' }],
    ['without languages', { currentLanguage: '英语' }, { languages: both, preset: '英语', code: 'en' }],
    [
      'with languages of its own',
      { language: ['德语', '法语'], currentLanguage: '法语' },
      { languages: ['德语', '法语'], preset: '法语', code: 'fr' },
    ],
  ])('%s', (_, companyConfig, expected) => {
    recordingShell({ companyConfig });
    configure();
    const { languageOptions } = appStore;
    // Each row names only what matters to it, since `toMatchObject` ignores the other fields.
    expect({
      title: document.title,
      languages: languageOptions.map((option) => option.configLanguageValue),
      preset: languageOptions.find((option) => option.default)?.configLanguageValue,
      code: appStore.languageCode,
    }).toMatchObject(expected);
  });

  // The stored German needs both the marker and a place among the offered languages. The first row
  // lacks the marker and the third lacks German, so both fall back to the preset, which is 中文简体
  // when none is configured.
  test.each([
    { chosen: false, language: ['中文简体', '德语'], code: 'cn' },
    { chosen: true, language: ['中文简体', '德语'], code: 'de' },
    { chosen: true, language: ['中文简体', '英语'], code: 'cn' },
  ])('of $language takes German, if stored, as $code: the user chose it: $chosen', (row) => {
    const { chosen, language, code } = row;
    localStorage.setItem('currentLanguage', 'de');
    recordingShell({ hasLanguageMarker: chosen, companyConfig: { language } });
    configure();
    expect(appStore.languageCode).toBe(code);
  });

  test('fits the page to the window, whatever the display and the zoom before', () => {
    const { done } = recordingShell({ scaleFactor: 1.25 });
    configure();
    // About 1.127, from the height of 830 and the pixel ratio of 1.5 set above.
    expect(done).toEqual([['setZoomFactor', ((830 / 884) * 1.5) / 1.25]]);
  });
});

test('a browser gets every language and starts in the first one that it asks for and that has texts', () => {
  // In a browser a stored language counts without any marker.
  localStorage.setItem('currentLanguage', 'kr');
  configure();
  expect(appStore.languageOptions).toHaveLength(18);
  expect(appStore.languageCode).toBe('kr');

  // The order of the tags decides: 'xx' has no texts, and 'en-GB' stands before 'zh-CN'.
  expect(browserLanguage(['xx', 'en-GB', 'zh-CN'])).toBe('en');
  expect(browserLanguage(['zh-CN'])).toBe('cn');
  expect(browserLanguage(['xx'])).toBe('en');
});
