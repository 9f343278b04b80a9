/*
 * Checks the list edits of `step_edits` on macros written as short texts. `steps` turns a text
 * into step objects and `textOf` turns a result back into text. The cases pass an object taken
 * from `before` itself, because the edits find a step by identity and not by its content.
 */
import { expect, test } from 'vitest';
import type { UiMacroEvent } from '../../../devices';
import { fillPlaceholder, insertAfter, joinDelay, type Placeholder, removeStep } from './step_edits';

/** "A a 5 ?": key A down, key A up, 5 ms, and a place that waits for a key. */
const steps = (text: string) =>
  text.split(' ').map((word): UiMacroEvent => {
    if (word === '?') return { type: 'editing', action: 'keyboard' };
    if (/\d/.test(word)) return { type: 'delay', delay: Number(word) };
    // Capitals sort before small letters, so "A" < "a" gives a key down, while "a" is not less
    // than itself and gives a key up.
    return { type: 'keyboard', keyCode: word.toUpperCase(), isDown: word < 'a' };
  });
const textOf = (list: UiMacroEvent[]) =>
  list
    .map((step) => {
      if (step.type === 'delay') return step.delay;
      if (step.type !== 'keyboard') return '?';
      return step.isDown ? step.keyCode : step.keyCode!.toLowerCase();
    })
    .join(' ');

test.each([
  { what: 'a step goes with its delay', list: 'A 1 a 2', at: 0, left: 'a 2' },
  { what: 'a step without a delay goes alone', list: 'A a 2', at: 0, left: 'a 2' },
  { what: 'a delay goes with the step before it', list: 'A 1 a 2', at: 3, left: 'A 1' },
  { what: 'a second delay goes alone', list: 'A 1 2 a', at: 2, left: 'A 1 a' },
  { what: 'a placeholder goes alone', list: 'A 1 ? 2', at: 2, left: 'A 1 2' },
])('$what', ({ list, at, left }) => {
  const before = steps(list);
  expect(textOf(removeStep(before, before[at]!))).toBe(left);
});

test.each([
  { list: 'A 1 a 2', at: 0, result: 'A 1 ? a 2' },
  { list: 'A 1 a 2', at: 1, result: 'A 1 ? a 2' },
  { list: 'A a 2', at: 0, result: 'A ? a 2' },
])('a new step behind place $at of "$list" follows that step and its delay', ({ list, at, result }) => {
  const before = steps(list);
  expect(textOf(insertAfter(before, before[at]!, ...steps('?')))).toBe(result);
});

test('a changed key takes over the delay that stood behind the old one', () => {
  const before = steps('A 5 ? 80 B 1');
  const placeholder = before[2] as Placeholder;
  expect(textOf(fillPlaceholder(before, placeholder, []))).toBe('A 5 ? 80 B 1');
  // Has to come second: the new 50 is added to the 80 behind the placeholder, and the sum of 130
  // is written into that delay object, which `before` shares.
  expect(textOf(fillPlaceholder(before, placeholder, steps('Q 50 q 50')))).toBe('A 5 Q 50 q 130 B 1');
});

// The neighbour before the edited delay takes the sum if there is one, else the neighbour behind.
// 65000 + 1000 would be 66000 and is held at 65535.
test.each([
  { list: 'A 30 100 B 1', at: 2, result: 'A 130 B 1' },
  { list: 'A 100 30 B 1', at: 1, result: 'A 130 B 1' },
  { list: 'A 65000 1000', at: 2, result: 'A 65535' },
  { list: 'A 30 B 1', at: 1, result: 'A 30 B 1' },
])('an edited delay at place $at of "$list" joins its neighbour', ({ list, at, result }) => {
  const before = steps(list);
  expect(textOf(joinDelay(before, before[at]!))).toBe(result);
});
