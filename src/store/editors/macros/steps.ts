import type { UiMacroEvent } from '../../../devices';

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

/** Keys and then mouse buttons that go down more often than they come up, in the order of their first press. */
export function heldForEver(steps: readonly UiMacroEvent[]): string[] {
  return ['keyboard', 'mouse'].flatMap((type) => {
    const strokes = steps.filter((step): step is Stroke => step.type === type);
    const balance = new Map(strokes.filter(({ isDown }) => isDown).map(({ keyCode }) => [keyCode, 0]));
    for (const { keyCode, isDown } of strokes)
      balance.set(keyCode, (balance.get(keyCode) ?? 0) + (isDown ? 1 : -1));
    return [...balance].filter(([, count]) => count > 0).map(([keyCode = '']) => keyCode);
  });
}
