import type { UiMacroEvent } from '../../../devices';
import { longestDelay } from '../../../store';

export type Placeholder = Extract<UiMacroEvent, { type: 'editing' }>;
export type Delay = Extract<UiMacroEvent, { type: 'delay' }>;
type Steps = readonly UiMacroEvent[];

const isDelay = (step?: UiMacroEvent): step is Delay => step?.type === 'delay';

const replaced = (steps: Steps, at: number, count: number, ...added: UiMacroEvent[]) =>
  at < 0 ? [...steps] : [...steps.slice(0, at), ...added, ...steps.slice(at + count)];

/** A step brings its delay along, so the new ones come behind that. */
export function insertAfter(steps: Steps, step: UiMacroEvent, ...added: UiMacroEvent[]): UiMacroEvent[] {
  const next = steps.indexOf(step) + 1;
  const hasDelay = !isDelay(step) && isDelay(steps[next]);
  return replaced(steps, hasDelay ? next + 1 : next, 0, ...added);
}

export const replaceStep = (steps: Steps, step: UiMacroEvent, ...added: UiMacroEvent[]): UiMacroEvent[] =>
  replaced(steps, steps.indexOf(step), 1, ...added);

/** A step goes with the delay behind it, and a delay with the step before it. */
export function removeStep(steps: Steps, step: UiMacroEvent): UiMacroEvent[] {
  const at = steps.indexOf(step);
  if (at < 0 || step.type === 'editing') return replaced(steps, at, 1);
  if (!isDelay(step)) return replaced(steps, at, isDelay(steps[at + 1]) ? 2 : 1);
  const before = steps[at - 1];
  const isItsStep = before && !isDelay(before) && before.type !== 'editing';
  return isItsStep ? replaced(steps, at - 1, 2) : replaced(steps, at, 1);
}

/** Without a stroke the placeholder stays. */
export function fillPlaceholder(steps: Steps, placeholder: Placeholder, stroke: Steps): UiMacroEvent[] {
  const at = steps.indexOf(placeholder);
  if (at < 0 || stroke.length === 0) return [...steps];
  const last = stroke.at(-1)!;
  return joinDelay(replaced(steps, at, 1, ...stroke), last, 'after');
}

/** Adds a delay to the one beside it, so that a step never has two. */
export function joinDelay(steps: Steps, delay: UiMacroEvent, side?: 'after'): UiMacroEvent[] {
  const at = steps.indexOf(delay);
  const before = side === 'after' ? undefined : steps[at - 1];
  const neighbour = isDelay(before) ? before : steps[at + 1];
  if (at < 0 || !isDelay(delay) || !isDelay(neighbour)) return [...steps];
  neighbour.delay = Math.min(neighbour.delay + delay.delay, longestDelay);
  return replaced(steps, at, 1);
}
