/** Texts that are smaller in most languages than in the Chinese design. */
export type SizedText = 'texts' | 'side tabs' | 'switch names';

interface Language {
  /** in a company's configuration; the first is the usual one */
  names: readonly string[];
  /** shown to the user */
  display: string;
  /** for browsers, screen readers and `Intl` */
  tag: string;
  /** Short words in square characters keep the size of the design. */
  fullSize?: readonly SizedText[];
  /** A side tab shows the lines of its label one under the other. */
  stacksSideTabs?: true;
  /** Words follow each other without a blank. */
  hasNoBlanks?: true;
}

/** In the order in which they are offered. */
const languages = {
  cn: {
    names: ['中文简体'],
    display: '中文简体',
    tag: 'zh-CN',
    fullSize: ['texts', 'side tabs', 'switch names'],
    hasNoBlanks: true,
  },
  en: { names: ['英语'], display: 'English', tag: 'en' },
  tw: { names: ['中文繁体'], display: '中文繁体', tag: 'zh-TW', fullSize: ['side tabs'], hasNoBlanks: true },
  jp: {
    names: ['日语', '日文'],
    display: '日本語',
    tag: 'ja',
    fullSize: ['texts', 'side tabs'],
    hasNoBlanks: true,
  },
  kr: { names: ['韩语'], display: '한국어', tag: 'ko', fullSize: ['texts', 'side tabs', 'switch names'] },
  ru: { names: ['俄语'], display: 'Русский', tag: 'ru' },
  vn: { names: ['越南语'], display: 'Tiếng Việt', tag: 'vi' },
  ua: { names: ['乌克兰语'], display: 'Українська', tag: 'uk' },
  fa: { names: ['波斯语'], display: 'فارسی', tag: 'fa' },
  ar: { names: ['阿拉伯语'], display: 'العربية', tag: 'ar' },
  fr: { names: ['法语'], display: 'Français', tag: 'fr', stacksSideTabs: true },
  de: { names: ['德语'], display: 'Deutsch', tag: 'de', stacksSideTabs: true },
  es: { names: ['西班牙语'], display: 'Español', tag: 'es' },
  nl: { names: ['荷兰语'], display: 'Nederlands', tag: 'nl' },
  tr: { names: ['土耳其语'], display: 'Turkish', tag: 'tr' },
  pl: { names: ['波兰语'], display: 'Polski', tag: 'pl' },
  it: { names: ['意大利语'], display: 'Italiano', tag: 'it' },
  pt: { names: ['葡萄牙语'], display: 'Português', tag: 'pt' },
} as const satisfies Record<string, Language>;

export type LanguageCode = keyof typeof languages;

export const languageCodes = Object.keys(languages) as LanguageCode[];

export const languageNames: readonly string[] = languageCodes.map((code) => languages[code].names[0]);

export function isLanguageCode(code: unknown): code is LanguageCode {
  return typeof code === 'string' && Object.hasOwn(languages, code);
}

const codeByName = new Map<string, LanguageCode>(
  languageCodes.flatMap((code) => languages[code].names.map((name) => [name, code] as const)),
);

export function languageNameToCode(name: string): LanguageCode {
  return codeByName.get(name) ?? 'cn';
}

export function languageCodeToDisplayName(code: string): string {
  return isLanguageCode(code) ? languages[code].display : languages.cn.display;
}

/** What else is known of a language; of Chinese for an unknown code. */
export function languageTraits(code: string): Language {
  return languages[isLanguageCode(code) ? code : 'cn'];
}

/** The language that a browser calls by this tag, such as "ja" or "de-AT". */
export function languageCodeOfTag(tag: string): LanguageCode | undefined {
  if (/^zh-(tw|hk|mo|hant)/i.test(tag)) return 'tw';
  const language = tag.toLowerCase().split('-')[0];
  return languageCodes.find((code) => languages[code].tag.split('-')[0] === language);
}
