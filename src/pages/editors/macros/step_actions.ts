/*
 * Edits the step list of the selected macro. Each edit builds a new array and assigns it to the
 * macro's `event`; places are found through the step object itself. A new key step first goes in
 * as a placeholder of type `editing`, and that same object is then handed to `captureStroke`.
 */
import type { UiMacroEvent } from '../../../devices';
import { appStore } from '../../../store';
import { captureStroke } from './recorder';
import { insertAfter, type Placeholder, removeStep, replaceStep } from './step_edits';

const current = () => appStore.currentSelectMacro;
const newPlaceholder = (action: Placeholder['action'] = 'keyboard'): Placeholder => ({
  type: 'editing',
  action,
});

/** A pointer movement with its delay; its cell opens for editing. */
function newPosition(): UiMacroEvent[] {
  // Set before the new step gets its cell, because `StepCell` reads the flag just once, when it
  // mounts.
  appStore.shouldAutoFocusPositionMacro = true;
  return [
    { type: 'position', x: 0, y: 0 },
    { type: 'delay', delay: appStore.defaultMacroDelay },
  ];
}

export function addStroke(): void {
  void appStore.stopRecording(false);
  const placeholder = newPlaceholder();
  current().event = [...current().event, placeholder];
  captureStroke(placeholder, { isAtEnd: true });
}

export function addPosition(): void {
  void appStore.stopRecording(false);
  current().event = [...current().event, ...newPosition()];
}

export function addStrokeAfter(step: UiMacroEvent): void {
  const placeholder = newPlaceholder();
  current().event = insertAfter(current().event, step, placeholder);
  captureStroke(placeholder);
}

export function addPositionAfter(step: UiMacroEvent): void {
  current().event = insertAfter(current().event, step, ...newPosition());
}

/** The next key or button takes the place of this one. */
export function changeStroke(step: UiMacroEvent): void {
  const placeholder = newPlaceholder(step.type === 'mouse' ? 'mouse' : 'keyboard');
  // Only the step itself is swapped, so a delay behind it stays in the list.
  current().event = replaceStep(current().event, step, placeholder);
  captureStroke(placeholder);
}

export function deleteStep(step: UiMacroEvent): void {
  current().event = removeStep(current().event, step);
}
