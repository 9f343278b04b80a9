import type { KeyboardUiInfo } from '../common';
import { formLayouts, plainForms } from './form_layouts';
import { plainLayouts } from './key_layout';

const drawings = new Map<string, () => KeyboardUiInfo>([
  ...Object.values(formLayouts),
  ...Object.entries(plainForms).map(([member, draw]): [string, () => KeyboardUiInfo] => [
    plainLayouts[member as keyof typeof plainForms],
    draw,
  ]),
]);

const drawn = new Map<string, KeyboardUiInfo>();

/** The board of a layout that follows a usual form. It is drawn once, when first asked for. */
export function drawForm(keyLayout: string): KeyboardUiInfo | undefined {
  const draw = drawings.get(keyLayout);
  if (draw && !drawn.has(keyLayout)) drawn.set(keyLayout, draw());
  return drawn.get(keyLayout);
}
