import { expect, test } from 'vitest';
import { Drawing, Frame } from './drawing';

test('frames that were replaced all at once come back, and go again', () => {
  const drawing = new Drawing();
  const shown = () => [drawing.frames.map(({ picture }) => picture).join(''), drawing.currentIndex];
  drawing.replaceFrames([new Frame('a')]);
  expect(drawing.goBack()).toBe(false);
  drawing.frames = [...drawing.frames, new Frame('b')];
  Object.assign(drawing, { currentIndex: 1, editedWork: 'x' });
  drawing.replaceFrames([new Frame('c')], 70);
  expect(drawing.editedWork).toBeUndefined();
  expect([drawing.goBack(), ...shown(), drawing.editedWork]).toEqual([true, 'ab', 1, 'x']);
  expect([drawing.goBack(), drawing.frameDelay]).toEqual([false, 50]);
  expect([drawing.goForward(), ...shown(), drawing.frameDelay]).toEqual([true, 'c', 0, 70]);

  drawing.goBack();
  drawing.drawOn();
  expect([drawing.goForward(), ...shown()]).toEqual([false, 'ab', 1]);
});
