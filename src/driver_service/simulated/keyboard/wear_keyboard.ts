/*
 * Overwrites a keyboard's settings, lights, key layers and macros with values that vary by profile
 * or position. The general part runs first and works on the first layer of each profile. Where a
 * profile has more than one layer, the magnetic switches follow, and they rewrite some cells that
 * the general part has just changed. All is written straight into the parts of the keyboard,
 * without any commands.
 */
import { CELL, POSITIONS, setWord, word } from '../protocol';
import type { KeyboardParts } from './keyboard_parts';

/**
 * Each action goes to a layer of its own, in the order given: for KeyZ, usage 5 to layer 0 and
 * usage 6 to layer 1.
 */
type Actions = [key: string, mode: number, ...actions: number[]];

/** Hold or tap, dynamic keystroke and toggle, by the keys that they type. */
const advancedKeys: Actions[] = [
  ['KeyZ', 3, 5, 6],
  ['KeyX', 2, 7, 8],
  ['KeyC', 4, 11],
];
const [PAIR, RAPID_TRIGGER] = [7, 128];
const pair = ['KeyA', 'KeyD'];

/** The distances, but for those of dynamic keystrokes. */
const distances = [0, 1, 2, 3, 6, 251];
const [DYNAMIC_TRAVEL, HOLD_TIME, MODE, PARTNER, SWITCH_TYPE] = [4, 5, 7, 9, 252];

/** Leaves nothing as the factory made it. Neighbouring keys differ, so that no page of a list is like another. */
export function wearKeyboard(keyboard: KeyboardParts): void {
  const { board, settings, keys, fnKeys, macros, lights } = keyboard;
  const { names } = board.factoryKeys;
  board.profile = 1;
  Object.assign(settings.values, {
    reportRate: 3,
    debounce: 4,
    accidentalPressProtection: 1,
    rapidTriggerStability: 2,
    wasdSwap: 1,
    system: 1,
    powerSave: 1,
    autoSystem: 1,
    sku: 1,
    sleepTimes: [180, 240, 1800, 2400],
  });
  lights.main = [1, 1, 2, 7, 10, 20, 30];
  lights.side = [2, 1, 2, 7, 40, 50, 60];

  for (const [profile, [layer]] of keys.layers.entries()) {
    for (let at = 0; at < layer!.length; at += CELL) {
      // Cells whose first byte is not 0 and empty cells are left alone, so functions survive. A
      // plain [0, 0, 20, 0] becomes [0, 224, 20, 0].
      const isPlain = layer![at] === 0 && layer![at + 2]! > 0;
      if (isPlain) layer!.set([0, 224, layer![at + 2]!, 0], at);
    }
    // Two keys play one macro.
    const slot = profile + 1;
    // Profile 0 takes slot 1 and starts its macro with 2, profile 1 takes slot 2 and starts with
    // 3, so the macros differ.
    macros.slots[slot]!.set([profile + 2, 0, 4, 0x85, 4, 5]);
    for (const key of ['KeyM', 'KeyN']) layer!.set([9, 1, slot, 0], names.indexOf(key) * CELL);
  }
  // The set drops repeated arrays, so a layer that is listed more than once is written once.
  for (const layer of new Set(Object.values(fnKeys.layers).flat())) {
    names.forEach((name, position) => {
      // The third byte runs from 4 to 29 and starts again after 26 positions.
      if (name) layer.set([0, 225, 4 + (position % 26), 0], position * CELL);
    });
  }
  if (keys.layers[0]!.length > 1) wearSwitches(keyboard);
}

function wearSwitches({ board, keys, magnetic }: KeyboardParts): void {
  const { names } = board.factoryKeys;
  for (const [profile, { values, triggers }] of magnetic.profiles.entries()) {
    const set = (operation: number, key: string, value: number) => {
      const list = values.get(operation);
      // Scales the position by the bytes that the list has for each: position 8 is index 8 in a
      // list of single bytes and 16 in one of words. A keyboard without the list is passed over.
      const place = (names.indexOf(key) * (list?.length ?? 0)) / POSITIONS;
      if (list) list[place] = value;
    };
    for (const list of distances.map((operation) => values.get(operation)).filter((list) => !!list)) {
      const size = list.length / POSITIONS;
      for (let position = 0; position < POSITIONS; position += 1) {
        const value = size === 2 ? word(list, position * 2) : list[position]!;
        // Moves by 1 to 11, depending on the position. Values above 12 go down and the rest go up,
        // so 13 can fall to 2 at the lowest and 12 can rise to 23 at the highest: nothing wraps
        // around.
        const other = value + (value > 12 ? -1 : 1) * (1 + (position % 11));
        if (size === 2) setWord(list, position * 2, other);
        else list[position] = other;
      }
    }
    values.get(SWITCH_TYPE)?.fill(1);
    for (const [key, mode, ...actions] of advancedKeys) {
      set(MODE, key, mode);
      actions.forEach((usage, subLayer) => {
        keys.layers[profile]![subLayer]!.set([0, 0, usage, 0], names.indexOf(key) * CELL);
      });
    }
    set(HOLD_TIME, 'KeyZ', 15);
    set(DYNAMIC_TRAVEL, 'KeyX', 9);
    // Each stage has a run of POSITIONS bytes. KeyX gets 1, 2, 4 and 8 in them, a different bit
    // for each stage.
    for (const stage of [0, 1, 2, 3]) triggers[stage * POSITIONS + names.indexOf('KeyX')] = 1 << stage;
    pair.forEach((key, place) => {
      set(MODE, key, PAIR);
      // Each key of the pair stores the other's position, as 1 - place turns 0 into 1 and 1 into
      // 0.
      set(PARTNER, key, names.indexOf(pair[1 - place]!));
      // Puts back the factory cell, which the general part has already changed for both keys.
      keys.layers[profile]![0]!.set(
        board.factoryKeys.keyLayer.subarray(names.indexOf(key) * CELL).subarray(0, CELL),
        names.indexOf(key) * CELL,
      );
    });
    set(MODE, 'KeyQ', RAPID_TRIGGER);
  }
}
