import { defaultKeyColor } from '../../constants';
import type { LightFrame } from '../../device_state/light';
import type { KeyboardState } from '../../keyboard/key_selection';

/** The colours that the keyboard picture shows. */
export const shownColours = ({ keys }: KeyboardState): LightFrame['allKey'] =>
  Object.entries(keys).map(([key, { keyColor }]) => ({ key, rgb: keyColor }));

/** Frames never change: one that is on a keyboard or among the user's works, he has there for good. */
const kept = new WeakSet<LightFrame>();

export function keepLightFrames(frames: readonly LightFrame[]): void {
  for (const frame of frames) kept.add(frame);
}

/** Nobody misses a frame without light. */
export const isUnsavedFrame = (frame: LightFrame) =>
  !kept.has(frame) && frame.allKey.some(({ rgb }) => rgb !== defaultKeyColor);

export const darkFrame = (frame: LightFrame): LightFrame => ({
  ...frame,
  allKey: frame.allKey.map(({ key }) => ({ key, rgb: defaultKeyColor })),
});

/** A frame made for another model may lack the key: it gets it. */
export function paintedFrame(frame: LightFrame, key: string, rgb: number): LightFrame {
  const place = frame.allKey.findIndex((entry) => entry.key === key);
  const allKey = place < 0 ? [...frame.allKey, { key, rgb }] : frame.allKey.with(place, { key, rgb });
  return { ...frame, allKey };
}

export const coloursOf = ({ allKey }: LightFrame): Map<string, number> =>
  new Map(allKey.map(({ key, rgb }) => [key, rgb]));
