import type { LanguageCode } from './languages';
import type { StringsTable } from './strings_table';
import {
  endWithColon,
  exempt,
  type FormRule,
  languagesWithHanCharacters,
  lineCounts,
  lineStarts,
  quotedLabels,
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

  const wantedKeys = textKeys.filter((key) => !isExempt('keys', key));
  faults.push(...compareKeys(wantedKeys, Object.keys(table)));

  const texts = wantedKeys.filter((key) => typeof table[key] === 'string');
  const has = (key: TextKey) => texts.includes(key);

  for (const key of texts) {
    const text = table[key];
    if (text === '') report('empty', key, 'has no text');

    const lines = text.split('\n').length;
    const wanted = lineCounts[key] ?? 1;
    const isRight = wanted === 'many' ? lines > 1 : lines === wanted;
    if (!isRight) report('lines', key, `has ${lines} lines, not ${wanted}`);

    const isForeign = !languagesWithHanCharacters.includes(code) && /\p{Script=Han}/u.test(text);
    if (isForeign) report('script', key, `is not translated: ${text}`);
  }
  for (const [key, line, start] of lineStarts) {
    if (has(key) && !start.test(table[key].split('\n')[line] ?? '')) {
      report('starts', key, `line ${line + 1} does not begin with ${start.source}`);
    }
  }
  for (const key of endWithColon) {
    if (has(key) && !/[:：] ?$/.test(table[key])) report('colons', key, 'does not end with a colon');
  }
  for (const strip of tabStrips) {
    for (const [index, key] of strip.entries()) {
      const twin = strip.slice(0, index).find((other) => table[other] === table[key]);
      if (twin) report('tabs', key, `has the same label as the tab ${twin}`);
    }
  }
  for (const [key, label] of quotedLabels) {
    if (has(key) && !table[key].includes(table[label])) {
      report('labels', key, `does not name ${label} as the screen does: ${table[label]}`);
    }
  }
  return faults;
}

function compareKeys(wanted: string[], found: string[]): string[] {
  const missing = wanted.filter((key) => !found.includes(key)).map((key) => `${key}: is missing`);
  const unknown = found
    .filter((key) => !wanted.includes(key))
    .map((key) => `${key}: is no key of the program`);
  if (missing.length || unknown.length) return [...missing, ...unknown];
  const place = wanted.findIndex((key, index) => key !== found[index]);
  return place < 0
    ? []
    : [`${wanted[place]}: stands in the wrong place, ${found[place]} is where it belongs`];
}
