/*
 * Compares the finished dictionary with the key list and with the Chinese strings table.
 */
import { expect, test } from 'vitest';
import { loadStringsTable } from '../../JSON';
import { legacyDictionary } from './dictionary';
import { legacyKeys } from './keys';
import { olderWording } from './older_wording';
import { ownTexts } from './own_texts';

test('every entry has a text in each of the seven languages', async () => {
  const table = await loadStringsTable('cn');
  // The order of the keys must match too.
  expect(Object.keys(legacyDictionary)).toEqual(legacyKeys);
  for (const [key, entry] of Object.entries(legacyDictionary)) {
    expect(Object.keys(entry)).toEqual(['cn', 'tw', 'jp', 'en', 'kr', 'de', 'fr']);
    // The key is part of the compared pair so that a failure names it.
    expect([key, Object.values(entry).every(Boolean)]).toEqual([key, true]);
    const isWordedHere = key in ownTexts || key in olderWording;
    // This works both ways: an own or older wording equal to the table's text also fails.
    expect([key, entry.cn !== table[key]]).toEqual([key, isWordedHere]);
  }
});
