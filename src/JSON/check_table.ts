/*
 * Holds one language's table against the rules of `table_form.ts` and returns the faults as "key:
 * fault" lines, an empty list meaning that the table is in order. The keys are compared first; the
 * rules after that work mostly on a map of the wanted texts that are really there, so a missing
 * key is not blamed again for its form. Exemptions are applied in one place, before a fault is
 * added.
 */
import type { LanguageCode } from './languages';
import { apartFromTables, type StringsTable } from './strings_table';
import {
  endWithColon,
  exempt,
  type FormRule,
  languagesWithHanCharacters,
  lineCountOf,
  lineStarts,
  ownSigns,
  quotedLabels,
  straySigns,
  tabStrips,
} from './table_form';
import { type TextKey, textKeys } from './text_keys';

/** What is wrong with a language's table, each fault with the key that it concerns. */
export function checkTable(code: LanguageCode, table: StringsTable): string[] {
  const faults: string[] = [];
  const isExempt = (rule: FormRule, key: TextKey) => exempt[code]?.[rule]?.includes(key) ?? false;
  const report = (rule: FormRule, key: TextKey, fault: string) => {
    if (!isExempt(rule, key)) faults.push(`${key}: ${fault}`);
  };

  // A key exempted here is not wanted at all: a table that holds it nevertheless gets "is no key
  // of the program".
  const wantedKeys = textKeys.filter((key) => key !== apartFromTables && !isExempt('keys', key));
  faults.push(...compareKeys(wantedKeys, Object.keys(table)));

  const texts = new Map<TextKey, string>();
  for (const key of wantedKeys) {
    const text = table[key];
    if (typeof text === 'string') texts.set(key, text);
  }

  for (const [key, text] of texts) {
    if (text === '') report('empty', key, 'has no text');

    const lines = text.split('\n').length;
    const wanted = lineCountOf(code, key);
    if (lines !== wanted) report('lines', key, `has ${lines} lines, not ${wanted}`);

    const isForeign = !languagesWithHanCharacters.includes(code) && /\p{Script=Han}/u.test(text);
    if (isForeign) report('script', key, `is not translated: ${text}`);

    const isTurned = text.split('\n').some(beginsOnWrongSide);
    if (isTurned) report('side', key, 'has an Arabic line that begins with a Latin letter');

    const stray = findStraySign(code, text);
    if (stray) report('signs', key, `holds the sign ${stray}`);
  }
  for (const [key, line, start] of lineStarts) {
    const text = line < lineCountOf(code, key) ? texts.get(key) : undefined;
    if (text !== undefined && !start.test(text.split('\n')[line] ?? '')) {
      report('starts', key, `line ${line + 1} does not begin with ${start.source}`);
    }
  }
  for (const key of endWithColon) {
    if (!/[:：] ?$/.test(texts.get(key) ?? ':')) report('colons', key, 'does not end with a colon');
  }
  for (const strip of tabStrips) {
    for (const [index, key] of strip.entries()) {
      // Looking only at the tabs before this one reports a pair once, under the later tab.
      const twin = strip.slice(0, index).find((other) => table[other] === table[key]);
      if (twin) report('tabs', key, `has the same label as the tab ${twin}`);
    }
  }
  for (const [key, label] of quotedLabels) {
    const text = texts.get(key);
    const name = texts.get(label);
    // Both sides are flattened first, so the label "Disable\nKey" is found in a sentence that says
    // "Disable Key".
    if (text !== undefined && name !== undefined && !onOneLine(text).includes(onOneLine(name))) {
      report('labels', key, `does not name ${label} as the screen does: ${onOneLine(name)}`);
    }
  }
  return faults;
}

/** A label breaks where its place is narrow; in a sentence the break is a blank. */
const onOneLine = (text: string) => text.replaceAll('\n', ' ');

/** The first letter of a line decides from which side the whole line is read. */
const beginsOnWrongSide = (line: string) =>
  /\p{Script=Arabic}/u.test(line) && !/^\P{L}*\p{Script=Arabic}/u.test(line);

/** The first sign that a text may not hold, by its number. */
function findStraySign(code: LanguageCode, text: string): string | undefined {
  // `(?!)` matches nowhere, so a language without signs of its own has nothing taken out and
  // nothing more refused.
  const { needs = /(?!)/g, refuses = /(?!)/g } = ownSigns[code] ?? {};
  const warningSign = '\u26a0\ufe0f';
  // Permitted signs must go before the search, because `straySigns` would match them as well: the
  // warning sign ends in a combining mark, U+FE0F.
  const rest = text.replaceAll(warningSign, '').replaceAll(needs, '');
  const sign = rest.match(straySigns)?.[0] ?? rest.match(refuses)?.[0];
  // A soft hyphen has the number ad in hexadecimal, which is padded and shown as U+00AD.
  return sign && `U+${sign.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}`;
}

function compareKeys(wanted: string[], found: string[]): string[] {
  const missing = wanted.filter((key) => !found.includes(key)).map((key) => `${key}: is missing`);
  const unknown = found
    .filter((key) => !wanted.includes(key))
    .map((key) => `${key}: is no key of the program`);
  // Order is compared only once both lists hold the same keys, as one missing key would shift all
  // that follow it.
  if (missing.length || unknown.length) return [...missing, ...unknown];
  // Only the first difference is told: wanted a, b, c and found a, c, b gives "b: stands in the
  // wrong place, c is where it belongs".
  const place = wanted.findIndex((key, index) => key !== found[index]);
  return place < 0
    ? []
    : [`${wanted[place]}: stands in the wrong place, ${found[place]} is where it belongs`];
}
