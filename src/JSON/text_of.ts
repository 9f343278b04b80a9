import { getStrings, readsChinese } from './strings_getter';

/** What the program says about its servers and no table has. Who reads Chinese is told in Chinese. */
const inEnglish = new Map([
  ['网络连接失败', 'The server does not answer. Check your internet connection and try again.'],
  ['服务器内部错误，请稍后重试', 'The server has a problem. Please try again later.'],
  ['本地DB错误', 'The driver service could not save this. Please try again.'],
  ['未知错误', 'Something went wrong. Please try again.'],
]);

/** The text of a key in the interface language; a text that is no key stands for itself. */
export function textOf(key: string): string {
  return entryOf(key) || sentenceWithoutKey(key) || key;
}

/**
 * What a server says, as one sentence: it sends a text, the key of one, or a record that names a field and what is
 * wrong with it. Nothing else, and no page of the network in between, reaches the user.
 */
export function sentenceOf(message: unknown, fallback: string): string {
  if (typeof message === 'string' && message.trim() && message.length <= longestSentence)
    return textOf(message);
  const [field] = typeof message === 'object' && message ? Object.entries(message) : [];
  return (field && (entryOf(field[1]) || entryOf(field[0]))) || textOf(fallback);
}

const longestSentence = 300;

/** Keys from elsewhere may name what every object has. */
function entryOf(key: unknown): string | undefined {
  const strings = getStrings();
  return typeof key === 'string' && Object.hasOwn(strings, key) ? strings[key] : undefined;
}

function sentenceWithoutKey(key: string): string | undefined {
  return readsChinese() ? undefined : inEnglish.get(key);
}
