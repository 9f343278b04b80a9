import { expect, test } from 'vitest';
import { maxFrameCountOf } from './screen_memory';

const model = (w: number, h: number, mode: '16' | '24', size: object = {}, hasThreeAnimations = false) => ({
  id: 1,
  name: 'a model',
  other: { screen: { size: { w, h, ...size }, mode, hasThreeAnimations } },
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
