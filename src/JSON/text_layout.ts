import { languageTraits, type SizedText } from './languages';
import { getWantedLanguage } from './strings_getter';

/** Whether these texts keep the size of the design in the chosen language. */
export function areFullSize(texts: SizedText): boolean {
  return languageTraits(getWantedLanguage()).fullSize?.includes(texts) ?? false;
}

/** Whether side tabs show the lines of their labels one under the other. */
export function areSideTabsStacked(): boolean {
  return languageTraits(getWantedLanguage()).stacksSideTabs ?? false;
}

/** A text and what the program puts behind it, as the chosen language writes them. */
export function joinTexts(...texts: (string | number)[]): string {
  return texts.join(languageTraits(getWantedLanguage()).hasNoBlanks ? '' : ' ');
}
