/*
 * Supplies the words and the number that together make a new macro's default name, with the
 * Chinese words where the language code is not known.
 */
import type { UiMacro } from '../../../devices';
import { isLanguageCode, type LanguageCode } from '../../../JSON';

const defaultNames: Record<LanguageCode, string> = {
  cn: '新的宏',
  tw: '新的巨集',
  jp: '新しいマクロ',
  en: 'new macro',
  kr: '새로운 매크로',
  ru: 'новый макрос',
  vn: 'macro mới',
  ua: 'новий макрос',
  fa: 'ماکرو جدید',
  ar: 'ماكرو جديد',
  fr: 'nouveau macro',
  de: 'neues Makro',
  es: 'nuevo macro',
  nl: 'nieuwe macro',
  tr: 'yeni makro',
  pl: 'nowy makro',
  it: 'nuovo macro',
  pt: 'novo macro',
};

export const defaultMacroName = (language: string) =>
  defaultNames[isLanguageCode(language) ? language : 'cn'];

/** The lowest number from 1 that no macro named after this one has. */
export function nextMacroIndex(macros: readonly UiMacro[], baseName: string): number {
  const numbered = new RegExp(`${baseName}(\\d+)`);
  // A name without the number yields NaN, which the loop never looks up. The match may stand
  // anywhere, so "my 新的宏3" takes 3.
  const used = new Set(macros.map(({ name }) => Number(numbered.exec(name)?.[1])));
  let index = 1;
  while (used.has(index)) index += 1;
  return index;
}
