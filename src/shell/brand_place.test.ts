import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { placeOfBrand } from './brand_place';

test('each brand keeps a place of its own, the first one that where everything was before', async () => {
  const data = mkdtempSync(join(tmpdir(), 'brands-'));
  const places = () => Promise.all(['one', 'two', 'three'].map((company) => placeOfBrand(company, data)));
  const taken = await places();
  expect(new Set(taken.map(({ folder }) => folder)).size).toBe(3);
  expect(taken.map(({ pagePort }) => pagePort).sort()).toEqual([3817, 3818, 3819]);
  expect(taken.find(({ pagePort }) => pagePort === 3817)!.folder).toBe(data);
  expect(await places()).toEqual(taken);
  rmSync(data, { recursive: true });
});
