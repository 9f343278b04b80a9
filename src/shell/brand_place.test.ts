/*
 * Checks that brands which share one data folder get separate folders and page ports, and find the
 * same ones at the next start. Each test works in a fresh temporary folder that is deleted
 * afterwards.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { placeOfBrand } from './brand_place';

let data: string;
beforeEach(() => {
  data = mkdtempSync(join(tmpdir(), 'brands-'));
});
afterEach(() => rmSync(data, { recursive: true }));

const place = (company: string) =>
  placeOfBrand({ company, title: `${company} Driver` }, data, join(data, 'window'));
/**
 * All three start together, so they compete for the places.
 */
const places = () => Promise.all(['one', 'two', 'three'].map(place));

test('each brand keeps a place of its own, one of them the data folder itself', async () => {
  const taken = await places();
  expect(new Set(taken.map(({ folder }) => folder)).size).toBe(3);
  // Which brand gets which port depends on that race, hence the sorting.
  expect(taken.map(({ pagePort }) => pagePort).sort()).toEqual([3817, 3818, 3819]);
  expect(taken.find(({ pagePort }) => pagePort === 3817)!.folder).toBe(data);
  expect(await places()).toEqual(taken);
});

test('what an older program has left is found again by its own brand, whichever starts first', async () => {
  mkdirSync(join(data, 'window', 'Default'), { recursive: true });
  // Without "one Driver" in it, brand one skips 3817, which brand two then claims.
  writeFileSync(join(data, 'window', 'Default', 'History'), '\0http://127.0.0.1:3817/two Driver\0');
  const taken = [await place('one'), await place('two'), await place('three')];
  expect(taken.map(({ pagePort }) => pagePort)).toEqual([3818, 3817, 3819]);
  expect(await places()).toEqual(taken);
});
