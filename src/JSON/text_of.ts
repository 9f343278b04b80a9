import { getStrings } from './strings_getter';

/** The text of a key in the interface language; a text that is no key stands for itself. */
export function textOf(key: string): string {
  return entryOf(key) || key;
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
