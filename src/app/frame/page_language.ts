import { languageTraits } from '../../JSON';
import { appStore } from '../../store';
import type { Rule } from './rules';

/** The page names its language: fonts, screen readers and relative dates (`Intl`) follow it. */
export const followPageLanguage: Rule = {
  watch: () => [appStore.languageCode],
  run() {
    document.documentElement.lang = languageTraits(appStore.languageCode).tag;
  },
};
