/*
 * Runs three macros through refuseUnfitMacro and compares its answer with the toasts it raised: a
 * complete stroke passes silently, a key never released is named, and an overlong macro gives its
 * size against the limit.
 */
import { beforeAll, expect, test } from 'vitest';
import type { UiMacro, UiMacroEvent } from '../../devices';
import { registerToastView } from '../../driver_link';
import { loadStringsTable } from '../../JSON';
import { refuseUnfitMacro } from './refuse_unfit_macro';

const said: string[] = [];
registerToastView(({ message }) => said.push(message));
beforeAll(() => loadStringsTable('cn'));

const stroke = (isDown: boolean): UiMacroEvent[] => [
  { type: 'keyboard', keyCode: 'ControlLeft', isDown },
  { type: 'delay', delay: 5 },
];
/**
 * Four events; 100 copies make the 400 in the third case.
 */
const press = [...stroke(true), ...stroke(false)];

test.each([
  ['', press],
  ['ControlLeft', stroke(true)],
  ['(400/254)', Array.from({ length: 100 }, () => press).flat()],
])('a key gets no macro without the user being told: "%s"', (fault, event) => {
  // The cases share this array, so each must empty it first.
  said.length = 0;
  const macro: UiMacro = { id: '1', name: 'A', delay: 1, loopTime: 1, type: '循环次数', event };
  expect(refuseUnfitMacro(macro)).toBe(fault !== '');
  expect(said).toEqual(fault ? [expect.stringContaining(fault)] : []);
});
