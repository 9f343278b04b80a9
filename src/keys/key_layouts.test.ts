/*
 * Checks that the key list of each layout and the drawn boards agree with each other and with the
 * known key ids. The lists are tested by layout value; the drawings come from module files, form
 * layouts and plain forms, and all pass the same geometry test. Exact counts and sums pin down
 * data that is otherwise hard to check by eye.
 */
import { readdirSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { defaultKeyboardUiInfoModule, type KeyboardUiInfo, loadKeyboardUiInfoModule } from '../common';
import { formLayouts, plainForms } from './form_layouts';
import { KeyCodeConverter } from './key_code_converter';
import { KeyLayout, modelLayouts, plainLayouts } from './key_layout';
import { allKeyCodes, keyListForLayout } from './key_lists';
import { keyboardUiInfoModuleNames, loadKeyboardUiInfo } from './keyboard_ui_info';

/**
 * Reading the folder brings a new drawing under test without registering it here.
 */
const geometryModules = readdirSync(`${import.meta.dirname}/../common/UILayOut/keyboard_ui_info`)
  .filter((file) => file.startsWith('keyboard_'))
  .map((file) => file.replace('.ts', ''));

const layoutValues = Object.values(KeyLayout);

describe('key lists', () => {
  it('name every key once, by an id that the program knows', () => {
    // An id may come from either source, since some keys have no row in the code table.
    const known = (id: string) =>
      allKeyCodes.includes(id) || KeyCodeConverter.htmlCodeMapHIDCode(id) !== undefined;
    for (const layout of layoutValues) {
      const list = keyListForLayout(layout);
      expect(new Set(list).size, layout).toBe(list.length);
      expect(
        list.filter((id) => !known(id)),
        layout,
      ).toEqual([]);
    }
  });

  it('differ from one layout to another', () => {
    // Layouts are told apart by their value alone, so two members with the same description would
    // become one layout.
    expect(new Set(layoutValues).size).toBe(Object.keys(KeyLayout).length);
    // Several layouts share a length of 67 whatever number their name carries, so a name does not
    // tell how long its list is.
    expect(
      Object.entries(plainLayouts).map(([member, layout]) => [member, keyListForLayout(layout).length]),
    ).toEqual([
      ['Special33', 34],
      ['Special29', 29],
      ['Common17', 17],
      ['Common61', 67],
      ['Common67', 67],
      ['Common81', 67],
      ['Common87', 67],
      ['Common97', 100],
      ['Common100', 98],
      ['Common102', 102],
      ['Common104', 67],
      ['Common104_knob', 101],
      ['Common108', 67],
      ['Unknown', 179],
    ]);
  });

  it('fall back to the small board', () => {
    const small = keyListForLayout('no layout');
    expect(small).toBe(keyListForLayout(KeyLayout.Common87));
    // Insert takes the very position of Home; the rest of the list is unchanged.
    expect(keyListForLayout(KeyLayout.Common104)).toEqual(small.map((id) => (id === 'Home' ? 'Insert' : id)));
    expect(keyListForLayout(KeyLayout.Common104_knob).slice(0, 4)).toEqual([
      'AudioVolumeUp',
      'AudioVolumeDown',
      'AudioVolumeMute',
      'Escape',
    ]);
  });
});

describe('keyboard geometry', () => {
  // Compares each pair of keys once. The strict signs let edges touch: a key at x 585 with width
  // 100 ends at 685, where the next may begin.
  const overlaps = ({ layout }: KeyboardUiInfo) => {
    const keys = Object.entries(layout);
    return keys.flatMap(([id, a], i) =>
      keys
        .slice(i + 1)
        .filter(
          ([, b]) =>
            a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height,
        )
        .map(([other]) => `${id} and ${other}`),
    );
  };

  // Some boards are loaded as modules and others drawn directly, so a drawing function may return
  // a promise or a plain value; the await below takes both.
  const boards: [string, () => Promise<KeyboardUiInfo | undefined> | KeyboardUiInfo][] = [
    ...geometryModules.map((name): (typeof boards)[0] => [name, () => loadKeyboardUiInfoModule(name)]),
    ...Object.entries(formLayouts).map(([name, [, draw]]): (typeof boards)[0] => [name, draw]),
    ...Object.entries(plainForms),
  ];

  it.each(boards)('%s can be drawn', async (_name, draw) => {
    const board = (await draw())!;
    const keys = Object.entries(board.layout);
    expect(keys.filter(([id]) => !allKeyCodes.includes(id))).toEqual([]);
    expect(overlaps(board)).toEqual([]);
    expect(keys.filter(([, key]) => key.x < 1 || key.y < 1)).toEqual([]);
    // Leaves a margin of 1 beyond the outermost key: a board 794 wide has its rightmost edge at
    // 793.
    expect(board.width).toBe(Math.max(...keys.map(([, key]) => key.x + key.width)) + 1);
    expect(board.height).toBe(Math.max(...keys.map(([, key]) => key.y + key.height)) + 1);
  });

  it.each(Object.entries(modelLayouts))('%s has a list of its keys', async (_member, layout) => {
    const board = await loadKeyboardUiInfo(layout);
    // Joining the ids compares their order too, so a list must follow the order in which the
    // drawing names its keys.
    expect(keyListForLayout(layout).join(' ')).toBe(Object.keys(board!.layout).join(' '));
  });

  it('has the keys of the 97-key layout, whose list has an order of its own', async () => {
    const board = await loadKeyboardUiInfo(KeyLayout.Common97);
    // The list is copied before sorting, because sort works in place and keyListForLayout can hand
    // out a shared array.
    expect(Object.keys(board!.layout).sort()).toEqual([...keyListForLayout(KeyLayout.Common97)].sort());
  });

  it('places the keys of the 85-key board', async () => {
    const board = (await loadKeyboardUiInfo(KeyLayout.Common85_two_columns))!;
    const keys = Object.values(board.layout);
    expect([board.width, board.height, keys.length]).toEqual([794, 281, 85]);
    expect(board.layout).toMatchObject({
      Enter: { x: 585, y: 148, width: 100, height: 40, type: 'key', displayText: ['Enter'] },
    });
    // A checksum over all positions. The unequal weights reveal swapped coordinates; Enter alone
    // adds 7 * 585 + 3 * 148 + 100 = 4639.
    expect(keys.reduce((sum, key) => sum + 7 * key.x + 3 * key.y + key.width, 0)).toBe(252169);
  });

  it('gives nothing for a layout or module that is not drawn', async () => {
    // Having a key list does not mean having a drawing: Common104 has 67 listed keys and still
    // gives undefined.
    expect(await loadKeyboardUiInfo(KeyLayout.Common104)).toBeUndefined();
    expect(await loadKeyboardUiInfo(KeyLayout.Unknown)).toBeUndefined();
    // An unknown module name must resolve to undefined, not reject.
    expect(await loadKeyboardUiInfoModule('keyboard_1_none_keymappings_ui_info')).toBeUndefined();
    expect(await loadKeyboardUiInfoModule('expand')).toBeUndefined();
  });

  it('has the board that stands in for missing ones', async () => {
    expect(geometryModules).toContain(defaultKeyboardUiInfoModule);
    // No two layouts may name the same module.
    expect(new Set(Object.values(keyboardUiInfoModuleNames)).size).toBe(
      Object.keys(keyboardUiInfoModuleNames).length,
    );
  });
});
