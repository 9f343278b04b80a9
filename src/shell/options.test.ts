import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { readOptions, repeatOptions } from './options';

test('a start at login has the data and the ports of the program that asked for it', () => {
  const options = readOptions(['--data', 'my data', '--page-port', '4000']);
  expect(readOptions(['--hidden', ...repeatOptions(options)])).toEqual({
    data: resolve('my data'),
    pagePort: 4000,
    driverPort: 3814,
    isHidden: true,
    hasCloud: false,
  });
});

test('a start at login by an older program leads to the place that the brand has now', () => {
  expect(readOptions(['--hidden', '--page-port', '3817']).pagePort).toBeUndefined();
  expect(readOptions(['--page-port', '3817']).pagePort).toBe(3817);
});
