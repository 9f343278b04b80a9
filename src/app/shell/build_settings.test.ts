/*
 * Checks the path for a brand with a logo, and undefined for an unknown or absent brand.
 */
import { expect, test } from 'vitest';
import { brandPicture } from './build_settings';

test('only a brand that has a picture is asked for one', () => {
  expect(brandPicture('topnav_logo', 'tessavik')).toBe('company/company_tessavik/topnav_logo.png');
  expect([brandPicture('topnav_logo', 'nobody'), brandPicture('login_logo')]).toEqual([undefined, undefined]);
});
