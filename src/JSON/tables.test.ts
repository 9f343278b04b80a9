/*
 * Checks the language files themselves, and then the checker that judges them. Every table file
 * found must pass `checkTable`, and the terms of use must number their clauses alike. The later
 * tests alter the English table in small ways: a fault has to be reported under the right key, and
 * what one language is allowed must still be refused in English.
 */
import { describe, expect, test } from 'vitest';
import { checkTable } from './check_table';
import { type LanguageCode, languageCodes } from './languages';
import { strings_json_cn } from './strings_json_cn';
import { strings_json_en } from './strings_json_en';
import type { StringsTable } from './strings_table';

/**
 * Found by pattern, so a new table file is tested without being listed here.
 */
const modules = import.meta.glob<Record<string, StringsTable>>('./strings_json_*.ts', { eager: true });

test.each(Object.keys(modules))('%s has the form that the pages rely on', (file) => {
  // './strings_json_en.ts' becomes 'strings_json_en', and then the code 'en'.
  const name = file.slice('./'.length, -'.ts'.length);
  const code = name.slice('strings_json_'.length) as LanguageCode;
  expect(languageCodes).toContain(code);
  // The loader looks the table up by this very name; under another one the language would fall
  // back to Chinese.
  expect(Object.keys(modules[file] ?? {})).toEqual([name]);
  expect(checkTable(code, modules[file]?.[name] as StringsTable)).toEqual([]);
});

test('the terms of use have the same clauses in every language', () => {
  const terms = import.meta.glob<string>('./terms_of_use_*.ts', { import: 'termsOfUse', eager: true });
  const clausesOf = (text = '') => text.match(/\b\d+\.\d+\b/g);
  const wanted = clausesOf(terms['./terms_of_use_en.ts']);
  // Without this, a pattern that finds nothing would give null for all files, and they would seem
  // to agree.
  expect(wanted).toContain('19.4');
  // The file name is compared along with the clauses so that a failure tells which file differs.
  for (const [file, text] of Object.entries(terms)) expect([file, clausesOf(text)]).toEqual([file, wanted]);
});

describe('a broken table is reported by the key concerned', () => {
  // Taking the key out and spreading it back in puts it last, which gives a table with the right
  // keys in the wrong order.
  const { 保存, ...withoutSave } = strings_json_en;
  const cases: [fault: string, table: object, key: string][] = [
    ['a key is missing', withoutSave, '保存'],
    ['a key was moved to the end', { ...withoutSave, 保存 }, '保存'],
    ['a key is not known', { ...strings_json_en, 保存吧: 'Save' }, '保存吧'],
    ['a text is empty', { ...strings_json_en, 页: '' }, '页'],
    ['a line was joined', { ...strings_json_en, 移动修正提示文本: 'One line' }, '移动修正提示文本'],
    ['a label was broken', { ...strings_json_en, 行程设置: 'Key\nTravel' }, '行程设置'],
    [
      'a marker was lost',
      { ...strings_json_en, 设置为0则不进入待机: '0 means no standby' },
      '设置为0则不进入待机',
    ],
    [
      'a step lost its number',
      { ...strings_json_en, 点击Next进行下一步: 'Click "Next"' },
      '点击Next进行下一步',
    ],
    ['a colon was lost', { ...strings_json_en, 播放方式: 'Playback' }, '播放方式'],
    ['two tabs are called the same', { ...strings_json_en, 模拟测试: strings_json_en.行程设置 }, '模拟测试'],
    ['a button was renamed', { ...strings_json_en, 恢复按键: 'Reset Key' }, '当前按键已绑定MDS'],
    ['an invisible sign came along', { ...strings_json_en, 保存: 'Sa\u00adve' }, '保存'],
    ['an accent stands apart from its letter', { ...strings_json_en, 保存: 'Save\u0301' }, '保存'],
    ['an Arabic line begins with a Latin word', { ...strings_json_en, 保存: 'حفظ\nFn حفظ' }, '保存'],
    ['a text was left in Chinese', { ...strings_json_en, 保存: strings_json_cn.保存 }, '保存'],
  ];
  test.each(cases)('%s', (_fault, table, key) => {
    const faults = checkTable('en', table as StringsTable);
    // One change can break several rules, so the key only has to be among those reported. It need
    // not be the changed key: a renamed button is reported under the sentence that quotes it.
    expect(faults.map((fault) => fault.split(':')[0])).toContain(key);
  });
});

test.each<[code: LanguageCode, what: string, texts: Partial<StringsTable>]>([
  ['fr', 'breaks a tab label that a sentence names on one line', { 禁用按键: 'Disable\nKey' }],
  ['jp', 'has a line more', { 弹窗_动态键程提示文本: `${strings_json_en.弹窗_动态键程提示文本}\nMore` }],
  ['tr', 'does without a second paragraph', { 设备搜索中: 'Searching...' }],
  ['fa', 'parts a word without a blank', { 保存: 'می\u200cشود' }],
  ['ar', 'marks an ending', { 保存: 'حالي\u064bا' }],
])('%s %s', (code, _what, texts) => {
  // The last key is the sentence that quotes the label 禁用按键, where the French case would show its
  // fault.
  const concerned = [...Object.keys(texts), '禁用按键说明文本_2'];
  const faults = checkTable(code, { ...strings_json_en, ...texts } as StringsTable);
  // English texts under another code break rules of that language which are not meant here, such
  // as its line counts, so only faults of the concerned keys matter.
  expect(faults.filter((fault) => concerned.includes(fault.split(':')[0]!))).toEqual([]);
  // The same change must fail as English, or the case would prove no exception: five lines suit
  // Japanese where English has four.
  expect(checkTable('en', { ...strings_json_en, ...texts } as StringsTable)).not.toEqual([]);
});
