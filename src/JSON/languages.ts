/** The 18 interface languages: code, the names that a company configuration uses, the name shown to the user. */
const languages = {
  cn: { names: ['中文简体'], display: '中文简体' },
  tw: { names: ['中文繁体'], display: '中文繁体' },
  jp: { names: ['日文', '日语'], display: '日本語' },
  en: { names: ['英语'], display: 'English' },
  kr: { names: ['韩语'], display: '한국어' },
  ru: { names: ['俄语'], display: 'Русский' },
  vn: { names: ['越南语'], display: 'Tiếng Việt' },
  ua: { names: ['乌克兰语'], display: 'Українська' },
  fa: { names: ['波斯语'], display: 'فارسی' },
  ar: { names: ['阿拉伯语'], display: 'العربية' },
  fr: { names: ['法语'], display: 'Français' },
  de: { names: ['德语'], display: 'Deutsch' },
  es: { names: ['西班牙语'], display: 'Español' },
  nl: { names: ['荷兰语'], display: 'Nederlands' },
  tr: { names: ['土耳其语'], display: 'Turkish' },
  pl: { names: ['波兰语'], display: 'Polski' },
  it: { names: ['意大利语'], display: 'Italiano' },
  pt: { names: ['葡萄牙语'], display: 'Português' },
} as const satisfies Record<string, { names: readonly string[]; display: string }>;

export type LanguageCode = keyof typeof languages;

export const languageCodes = Object.keys(languages) as LanguageCode[];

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
