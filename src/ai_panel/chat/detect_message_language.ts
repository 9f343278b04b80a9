import { type LanguageCode, languageCodeOfTag } from '../../JSON';

/** The languages that the detector may answer, by its own names. */
const languages: Record<string, LanguageCode> = {
  cmn: 'cn',
  eng: 'en',
  kor: 'kr',
  rus: 'ru',
  vie: 'vn',
  ukr: 'ua',
  pes: 'fa',
  zlm: 'ar',
  uig: 'ar',
  arb: 'ar',
  fra: 'fr',
  crs: 'fr',
  deu: 'de',
  gsw: 'de',
  nds: 'de',
  spa: 'es',
  nld: 'nl',
  tur: 'tr',
  jpn: 'jp',
};

/** The language that a message is most likely written in; that of the browser where the text does not tell. */
export async function detectMessageLanguage(text: string): Promise<LanguageCode> {
  // Fetched with the first question: its tables are larger than the assistant itself.
  const { franc } = await import('franc');
  const detected = franc(text, { minLength: 3, only: Object.keys(languages) });
  const language = languages[detected] ?? languageCodeOfTag(navigator.language) ?? 'cn';
  return language === 'cn' && (await isTraditional(text)) ? 'tw' : language;
}

async function isTraditional(text: string): Promise<boolean> {
  const toSimplified = await loadChineseConverter();
  const plain = text.replace(/[^\u4E00-\u9FA5A-Za-z0-9]/g, '');
  return toSimplified !== undefined && toSimplified(plain) !== plain;
}

/** From traditional to simplified characters; nothing when it cannot be had. */
async function loadChineseConverter(): Promise<((text: string) => string) | undefined> {
  return import('opencc-js/t2cn').then(
    ({ Converter }) => Converter({ from: 'tw', to: 'cn' }),
    () => undefined,
  );
}
