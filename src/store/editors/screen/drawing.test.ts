/*
 * Checks how a Drawing undoes and redoes changes of its whole list of frames, without a canvas.
 * The first test follows frames, index and delay, the second the id of the saved work being
 * edited. Both run as one sequence, so each expectation depends on the steps before it.
 */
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
  // Drawing gives up the step just taken back, so going forward fails and the frames stay.
  drawing.drawOn();
  expect([drawing.goForward(), ...shown()]).toEqual([false, 'ab', 1]);
});

test('a saved work is edited until others take the place of its frames, and again when they go', () => {
  const drawing = new Drawing();
  drawing.frames = [new Frame('a')];
  drawing.replaceFrames([new Frame('b')]);
  drawing.editedWork = 'x';
  drawing.changeFrames([...drawing.frames, new Frame('c')], 1);
  expect(drawing.editedWork).toBe('x');
  drawing.replaceFrames([new Frame('d')]);
  // A step that fails yields false, which keeps it apart from an undefined id.
  const editedAfter = (...steps: (() => boolean)[]) => steps.map((step) => step() && drawing.editedWork);
  const { goBack, goForward } = drawing;
  // The third goBack reaches the content from before 'x' was set; going forward restores 'x',
  // because turning back recorded it.
  expect([drawing.editedWork, ...editedAfter(goBack, goForward, goBack, goBack, goBack, goForward)]).toEqual([
    undefined,
    ...['x', undefined, 'x', 'x', undefined, 'x'],
  ]);
});
