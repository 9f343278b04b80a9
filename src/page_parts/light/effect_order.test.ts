/*
 * Checks that `orderEffects` drops empty names and puts the closing effects in its own fixed
 * order.
 */
import { expect, test } from 'vitest';
import { orderEffects } from './effect_order';

test('what the keyboard cannot show by itself closes the list', () => {
  const effects = ['LightScreenColor', 'LightOff', 'LightUserPicture', '', 'LightWave'];
  expect(orderEffects(effects)).toEqual(['LightOff', 'LightWave', 'LightUserPicture', 'LightScreenColor']);
});
