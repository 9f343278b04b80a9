import type { LanguageCode } from '../../JSON';
import { appStore } from '../../store';
import type { Rule } from './rules';

/** Where a language's code is not its name for browsers. */
const locales: Partial<Record<LanguageCode, string>> = {
  cn: 'zh-CN',
  tw: 'zh-TW',
  jp: 'ja',
  kr: 'ko',
  ua: 'uk',
  vn: 'vi',
};

/** The page names its language: fonts, screen readers and relative dates (`Intl`) follow it. */
export const followPageLanguage: Rule = {
  watch: () => [appStore.languageCode],
  run() {
    document.documentElement.lang = locales[appStore.languageCode] ?? appStore.languageCode;
  },
};
