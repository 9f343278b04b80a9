/*
 * Compares the driver service's own number with the two that APPVersion.json asks for, as numbers,
 * since as text "9" would exceed "10".
 */
import { expect, test } from 'vitest';
import versions from '../../APPVersion.json';
import { version } from '../driver_service/version';

test('the program asks for no newer driver service than it has, or it would replace it at every start', () => {
  expect(Number(version.baseVersion)).toBeGreaterThanOrEqual(Number(versions.IOTVersion));
  expect(Number(version.baseVersion)).toBeGreaterThanOrEqual(Number(versions.IOTMacVersion));
});
