import { expect, test } from 'vitest';
import { isNewerPart, isNewerVersion } from './versions';

test.each([
  ['3.2.0', '3.1.18', true],
  ['3.1.18', '3.1.18', false],
  ['3.1', '3.0.9', false],
  ['3.1.18.1', '3.1.18', false],
  ['3.1.18.2', '3.1.18.1', false],
  ['3.x.0', '3.1.18', false],
])('program %s is newer than %s: %s', (a, b, isNewer) => expect(isNewerVersion(a, b)).toBe(isNewer));

test.each([
  ['v109', 0x108, 16, true],
  ['v108', 0x108, 16, false],
  ['v300', 0x150, 10, false],
  ['rfv', undefined, 16, false],
  ['rfv1', undefined, 16, true],
] as const)('firmware part %s is newer than %i, read to base %i: %s', (part, installed, base, isNewer) =>
  expect(isNewerPart(part, installed, base)).toBe(isNewer),
);
