/*
 * Checks how many animation frames fit a screen, first through a store's drawing board and then
 * directly with maxFrameCountOf. The expected counts follow from whole 4096-byte sectors per
 * frame, five slots set aside, and limits of 1 and 255.
 */
import { expect, test } from 'vitest';
import { createAppStore } from '../../app_store';
import { attachKeyboard } from '../../test_support/attach_keyboard';
import { maxFrameCountOf } from './screen_memory';

const model = (w: number, h: number, mode: '16' | '24', size: object = {}, hasThreeAnimations = false) => ({
  id: 1,
  name: 'a model',
  other: { screen: { size: { w, h, ...size }, mode, hasThreeAnimations } },
});

test('a drawing board has room for as many frames as its size allows', () => {
  const store = createAppStore();
  const { drawingBoard: board } = store;
  expect(board.maxFrameCount).toBe(1);
  attachKeyboard(store, { name: 'a model' });
  const counts = [{}, { kbW: 128, kbH: 128 }, { memorySize: 5 }, { rgb: 'single' }].map((size) => {
    // The sizes add up on one object, so the third count is still for 128 by 128: 1279 free
    // sectors / 9 per frame = 142, less 5 = 137.
    Object.assign(board.drawBoardSize, size);
    return board.maxFrameCount;
  });
  expect(counts).toEqual([250, 194, 137, 50]);
});

test.each([
  [250, model(160, 80, '16')],
  [194, model(128, 128, '16')],
  [64, model(128, 128, '16', {}, true)],
  [255, model(65, 7, '24', { memorySize: 11 })],
  [1, model(4000, 4000, '24')],
  [1, {}],
])('at most %i frames', (frames, record) => {
  expect(maxFrameCountOf(record)).toBe(frames);
});
