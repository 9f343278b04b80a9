/*
 * Overwrites a keyboard's settings, lights, macros and key actions with drawn values, then, where
 * keys have sub-layers, its switch values too. It writes straight into the firmware's parts and
 * sends no reports. The order of the draws is part of the result: one call more or less shifts
 * what comes after it, so the same seed then gives another keyboard.
 */
import type { Draw } from '../draw';
import { CELL, POSITIONS, setWord } from '../protocol';
import { unitsPerMillimetre } from './board';
import type { KeyboardParts } from './keyboard_parts';

const MACROS = 3;
const SWITCH_TYPES = 39;
const RAPID_TRIGGER = 128;
/** Plain ones, by far the most; then all others, also one that only other programs know. */
const modes = [0, 0, 0, 0, 0, 0, 2, 3, 4, 5, 6];
const advancedModes = [2, 3, 4, 5];
const [MODE, PARTNER, HOLD_TIME, TOP_DEAD_ZONE, SWITCH_TYPE] = [7, 9, 5, 251, 252];
const deadZones = [6, TOP_DEAD_ZONE];
/** Of one byte, in which the older chips count tenths of a millimetre. */
const LONGEST_BYTE = 30;

/** Gives it any memory that a keyboard can have. */
export function drawKeyboard(keyboard: KeyboardParts, draw: Draw): void {
  const { board, settings, keys, fnKeys, macros, lights } = keyboard;
  const { names } = board.factoryKeys;
  const isOn = () => draw.number(0, 1);
  Object.assign(settings.values, {
    reportRate: draw.number(0, 5),
    debounce: draw.number(0, 10),
    accidentalPressProtection: isOn(),
    rapidTriggerStability: draw.number(0, 5),
    wasdSwap: isOn(),
    powerSave: isOn(),
    autoSystem: isOn(),
    sleepTimes: [1, 2, 20, 30].map((minutes) => 60 * minutes * draw.number(1, 3)),
  });
  const light = () => [1, 0, 0, 0, 0, 0, 0].map((least) => draw.number(least, 4));
  lights.main = light();
  lights.side = light();
  for (let slot = 0; slot < MACROS; slot += 1) {
    macros.slots[slot]!.set([draw.number(1, 9), 0, 4 + slot, 0x85, 4 + slot, 5]);
  }
  const action = () => {
    const usage = draw.number(4, 39);
    // The whole list is built before one row is chosen, so an action takes six draws whichever it
    // becomes. The row with 9 names only the macro slots filled above.
    return draw.oneOf([
      [0, 0, usage, 0],
      [0, draw.number(224, 231), usage, 0],
      [0, 0, 0, 0],
      [9, draw.number(0, 2), draw.number(0, MACROS - 1), 0],
      [1, 0, draw.number(240, 244), 0],
      [3, 0, 182, 0],
      [0, 0, 227, 46],
      [18, 7, 7, 7],
    ]);
  };
  // Of the key layers only sub-layer 0 of each profile is drawn here; drawSwitches fills the
  // others for keys in advanced modes. The set has an array that stands under several systems
  // drawn once.
  const layers = [...keys.layers.map(([first]) => first!), ...new Set(Object.values(fnKeys.layers).flat())];
  for (const layer of layers) {
    names.forEach((name, position) => {
      if (name && draw.isSo(0.3)) layer.set(action(), position * CELL);
    });
  }
  if (keys.layers[0]!.length > 1) drawSwitches(keyboard, draw, action);
}

function drawSwitches(
  { board, keys, magnetic }: KeyboardParts,
  draw: Draw,
  action: () => readonly number[],
): void {
  const positions = board.factoryKeys.names.flatMap((name, position) => (name ? [position] : []));
  for (const [profile, { values, triggers }] of magnetic.profiles.entries()) {
    for (const [operation, list] of values) {
      const hasWords = list.length > POSITIONS;
      // At 100 units a millimetre a word goes up to 300 and a dead zone up to 100; in a list of
      // bytes the limits are 30 and 10.
      const longest = hasWords ? 3 * unitsPerMillimetre(board) : LONGEST_BYTE;
      const highest = deadZones.includes(operation) ? Math.ceil(longest / 3) : longest;
      // Lists in which a single key differs from the others are easily taken for what came before them.
      const changed = draw.isSo(0.5) ? positions : [draw.oneOf(positions)];
      for (const position of changed) {
        if (operation === MODE) list[position] = draw.oneOf(modes) + draw.oneOf([0, 0, RAPID_TRIGGER]);
        else if (operation === SWITCH_TYPE) list[position] = draw.number(0, SWITCH_TYPES - 1);
        else if (operation === HOLD_TIME) list[position] = draw.number(1, 100);
        else if (operation === PARTNER) list[position] = 0;
        else if (hasWords) setWord(list, position * 2, draw.number(1, highest));
        else list[position] = draw.number(1, highest);
      }
    }
    const modeList = values.get(MODE)!;
    // Comes after the lists are drawn, which would overwrite it. Two keys get mode 7 and each
    // other's position as partner; if both draws hit the same key, the profile gets no such pair.
    const [one, other] = [draw.oneOf(positions), draw.oneOf(positions)];
    if (one !== other) {
      for (const [key, partner] of [
        [one, other],
        [other, one],
      ] as const) {
        modeList[key] = 7;
        values.get(PARTNER)![key] = partner;
      }
    }
    // Reads the final modes, so it must follow the pairing. The remainder drops the rapid trigger
    // flag: 131 counts as mode 3 and gets actions, while 7 is not among the advanced modes.
    for (const position of positions) {
      if (!advancedModes.includes(modeList[position]! % RAPID_TRIGGER)) continue;
      for (const [stage, layer] of keys.layers[profile]!.entries()) {
        layer.set(action(), position * CELL);
        triggers[stage * POSITIONS + position] = draw.number(0, 255);
      }
    }
  }
}
