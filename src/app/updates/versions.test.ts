import { expect, test } from 'vitest';
import { isNewerVersion } from './versions';

test.each([
  ['3.2.0', '3.1.18', true],
  ['3.1.18', '3.1.18', false],
  ['3.1', '3.0.9', false],
  ['3.1.18.1', '3.1.18', false],
  ['3.1.18.2', '3.1.18.1', false],
  ['3.x.0', '3.1.18', false],
])('program %s is newer than %s: %s', (a, b, isNewer) => expect(isNewerVersion(a, b)).toBe(isNewer));
