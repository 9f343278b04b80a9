import { expect, test } from 'vitest';
import { board61 } from './factory_boards/board_61';
import { board85 } from './factory_boards/board_85';
import { board104 } from './factory_boards/board_104';
import { keysOf } from './factory_boards/keys_of';
import { loadFactoryKeys } from './factory_keys';

test.each([
  [2116, board85],
  [2117, board61],
  [2118, board104],
])('the keyboard %i leaves the factory as its board was typed by hand', async (id, board) => {
  expect(await loadFactoryKeys(id)).toEqual(keysOf(board));
});
