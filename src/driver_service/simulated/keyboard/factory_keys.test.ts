/*
 * Checks the factory keys derived from board data against separately written boards for three
 * models, so a slip in names, positions or layers shows as a difference.
 */
import { expect, test } from 'vitest';
import { loadFactoryKeys } from './factory_keys';
import { board61 } from './testing/board_61';
import { board85 } from './testing/board_85';
import { board104 } from './testing/board_104';
import { keysOf } from './testing/keys_of';

test.each([
  [2116, board85],
  [2117, board61],
  [2118, board104],
])('the keyboard %i leaves the factory as its board was typed by hand', async (id, board) => {
  expect(await loadFactoryKeys(id)).toEqual(keysOf(board));
});
