/*
 * Checks that `isOpened` recognizes the rule which `missingRight` tells the user to install, and
 * which other rules it takes as opening a device.
 */
import { expect, test } from 'vitest';
import { bootModeHidFilters } from '../../catalogue/hid_filters';
import { isOpened } from './future_right';
import { missingRight } from './missing_right';

test('the commands for a missing right open the boot loaders of all makers too', () => {
  const [reason, command] = missingRight(0x3151, 0x4026).split('\n');
  expect(reason).toContain('3151:4026');
  // The rule stands between the single quotes, and the file name is what follows the last slash.
  const [, rule, file] = /^echo '(.*)' \| sudo tee .*\/(.*)$/.exec(command!)!;
  const closed = bootModeHidFilters.filter(({ vid, pid }) => !isOpened(file!, rule!, vid, pid));
  expect(closed).toEqual([]);
  expect(isOpened(file!, rule!, 0x1111, 0x4001)).toBe(false);
});

// The device is 0461:4001 in every row. The `uaccess` tag counts only in a file that sorts before
// `73-seat-late.rules`, so `99-a.rules` fails with the tag but passes with `MODE`, where the file
// name does not matter.
test.each([
  ['of another maker', '70-a.rules', 'SUBSYSTEM=="hidraw", KERNELS=="*:3151:*", TAG+="uaccess"', false],
  ['for all devices', '70-a.rules', 'KERNEL=="hidraw*", TAG+="uaccess"', true],
  ['too late to be heeded', '99-a.rules', 'KERNEL=="hidraw*", TAG+="uaccess"', false],
  ['by file mode', '99-a.rules', 'KERNEL=="hidraw*", \\\n ATTRS{idVendor}=="0461", MODE:="0666"', true],
  ['of another product', '70-a.rules', 'ATTRS{idVendor}=="0461", ATTRS{idProduct}=="1", MODE="0666"', false],
  ['for all but some', '70-a.rules', 'SUBSYSTEM!="hidraw", MODE="0666"', false],
  ['for what only the device tells', '70-a.rules', 'KERNEL=="hidraw*", ENV{ID_X}=="1", MODE="0666"', false],
  ['that is switched off', '70-a.rules', '# KERNEL=="hidraw*", MODE="0666"', false],
  ['that gives the user nothing', '70-a.rules', 'KERNEL=="hidraw*", MODE="0660"', false],
])('a rule %s', (_, file, rule, opens) => {
  expect(isOpened(file, rule, 0x0461, 0x4001)).toBe(opens);
});
