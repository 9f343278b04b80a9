import { expect, test } from 'vitest';
import { Drawing, Frame } from './drawing';

test('frames that were replaced all at once come back, and go again', () => {
  const drawing = new Drawing();
  const shown = () => [drawing.frames.map(({ picture }) => picture).join(''), drawing.currentIndex];
  drawing.replaceFrames([new Frame('a')]);
  expect(drawing.goBack()).toBe(false);
  drawing.frames = [...drawing.frames, new Frame('b')];
  drawing.currentIndex = 1;
  drawing.replaceFrames([new Frame('c')], 70);
  expect([drawing.goBack(), ...shown()]).toEqual([true, 'ab', 1]);
  expect([drawing.goBack(), drawing.frameDelay]).toEqual([false, 50]);
  expect([drawing.goForward(), ...shown(), drawing.frameDelay]).toEqual([true, 'c', 0, 70]);

  drawing.goBack();
  drawing.drawOn();
  expect([drawing.goForward(), ...shown()]).toEqual([false, 'ab', 1]);
});

test('a saved work is edited as long as the step that brought it here is not taken back', () => {
  const drawing = new Drawing();
  drawing.frames = [new Frame('a')];
  drawing.replaceFrames([new Frame('b')]);
  const opening = drawing.lastChange!;
  drawing.editedWork = 'x';
  drawing.replaceFrames([new Frame('c')]);
  drawing.noteStep(drawing.lastChange!, true);
  expect(drawing.editedWork).toBe('x');
  drawing.noteStep(opening, true);
  expect(drawing.editedWork).toBeUndefined();
  drawing.noteStep(opening, false);
  expect(drawing.editedWork).toBe('x');
});
