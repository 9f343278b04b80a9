import type { UiMacroEvent } from '../../../devices';
import { getStrings, joinTexts } from '../../../JSON';

export const longestDelay = 65_535;

/** Delays that stand side by side become one. */
export function joinDelays(steps: readonly UiMacroEvent[]): UiMacroEvent[] {
  const joined: UiMacroEvent[] = [];
  for (const step of steps) {
    const before = joined.at(-1);
    if (step.type === 'delay' && before?.type === 'delay')
      joined[joined.length - 1] = { ...before, delay: Math.min(before.delay + step.delay, longestDelay) };
    else joined.push(step);
  }
  return joined;
}

type Stroke = Extract<UiMacroEvent, { isDown: boolean }>;

/**
 * Keys and then mouse buttons that go down more often than they come up again, in the order of their first press. A
 * release before the press is none of it.
 */
export function heldForEver(steps: readonly UiMacroEvent[]): string[] {
  return ['keyboard', 'mouse'].flatMap((type) => {
    const strokes = steps.filter((step): step is Stroke => step.type === type);
    const presses = new Map(strokes.filter(({ isDown }) => isDown).map(({ keyCode }) => [keyCode, 0]));
    for (const { keyCode, isDown } of strokes)
      presses.set(keyCode, Math.max(0, (presses.get(keyCode) ?? 0) + (isDown ? 1 : -1)));
    return [...presses].filter(([, count]) => count > 0).map(([keyCode = '']) => keyCode);
  });
}

/** Why no key should play them: what they leave pressed. Nothing for steps that let go of everything. */
export function faultOfSteps(steps: readonly UiMacroEvent[]): string | undefined {
  const held = heldForEver(steps);
  if (held.length === 0) return undefined;
  const { 没有对应的抬起事件, 建议删除该按键的按下事件 } = getStrings();
  return `${joinTexts(held.join('、'), 没有对应的抬起事件)} , ${建议删除该按键的按下事件}`;
}
