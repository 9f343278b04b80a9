/*
 * Finds the key picker's cells by looking the keyboard language up in a fixed map. A name outside
 * the map gets the shared default set, so the lookup never comes back empty.
 */
import type { KeyLabelMap } from '../key_labels/language_labels';
import { defaultKeyCharacterSet } from './default_key_character_set';
import { frenchKeyCharacterSet } from './french_key_character_set';
import { germanKeyCharacterSet } from './german_key_character_set';
import { japaneseKeyCharacterSet } from './japanese_key_character_set';
import type { KeyCharacterSet } from './key_character_set';
import { turkishQKeyCharacterSet } from './turkish_q_key_character_set';

/**
 * Names match exactly, case included: 'french' finds its set, while 'frenchQ' misses and gets the
 * fallback.
 */
const sets = new Map<string, KeyCharacterSet>([
  ['turkishQ', turkishQKeyCharacterSet],
  ['german', germanKeyCharacterSet],
  ['japanese', japaneseKeyCharacterSet],
  ['french', frenchKeyCharacterSet],
]);

export function getKeyCharacterSet(keyboardLanguage: string): KeyCharacterSet {
  return sets.get(keyboardLanguage) ?? defaultKeyCharacterSet;
}

/** The US cells of the mouse pages, which follow no keyboard language. */
export const keyShiftLabels: KeyLabelMap = defaultKeyCharacterSet.basic;
export const keyNameLabels: KeyLabelMap = defaultKeyCharacterSet.extended;
/**
 * All seven ids exist in the US cells already, so each override changes the label and keeps its
 * cell's position.
 */
export const keyNameLabelsMac: KeyLabelMap = {
  ...keyNameLabels,
  ControlLeft: 'L-Control',
  ControlRight: 'R-Control',
  AltLeft: 'L-Option',
  AltRight: 'R-Option',
  MetaLeft: 'Command',
  Backspace: 'Delete',
  Delete: 'Fwd Del',
};
