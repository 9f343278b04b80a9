import { domHelper } from '../../ui_kit';

export type CleanUp = () => void;
export type KeyHandler = (key: string, isOn: boolean) => void;

/** In units of the drawing. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface KeyHandlers {
  /** true when the pointer enters the key, false when it leaves */
  onHover: KeyHandler;
  /**
   * true for the left button, pressed on the key or dragged over it, false for any other press; a stroke begins with
   * its first key, wherever the press was
   */
  onSelect: (key: string, isOn: boolean, beginsStroke: boolean) => void;
}

const dragStep = 8;

/** What a drag over the element does. */
const dragTargets = new WeakMap<Element, (beginsStroke: boolean) => void>();
let drag: { x: number; y: number; over?: Element | null; hasKey: boolean } | undefined;

/** Marks the case of a keyboard: a stroke may begin between the keys. */
export const keyboardMark = { 'data-keyboard': '' };

if (typeof window !== 'undefined') {
  window.addEventListener('mousedown', beginDrag, { capture: true });
  window.addEventListener('mousemove', followDrag, { capture: true });
}

/** An invisible area above a key. Removing it takes its listeners along. */
export function createHitArea(key: string, box: Box, { onHover, onSelect }: KeyHandlers): SVGRectElement {
  const { x, y, width, height } = box;
  const area = domHelper.svg_create_element('rect', { x, y, width, height, fill: 'transparent' });
  area.style.cursor = 'pointer';
  area.dataset['key'] = key;
  area.addEventListener('mouseenter', () => onHover(key, true));
  area.addEventListener('mouseleave', () => onHover(key, false));
  area.addEventListener('mousedown', ({ buttons }) => {
    leaveControl();
    onSelect(key, buttons === 1, true);
  });
  dragTargets.set(area, (beginsStroke) => onSelect(key, true, beginsStroke));
  return area;
}

/** What was typed is for the keys selected so far, and the browser leaves a field or slider only after the press. */
function leaveControl() {
  const { activeElement: control } = document;
  if (control instanceof HTMLElement && !control.closest('[data-keyboard]')) control.blur();
}

/** A slider that is dragged across the keyboard selects nothing: only what begins on a keyboard is a stroke. */
function beginDrag({ target, clientX, clientY }: MouseEvent) {
  drag = undefined;
  if (!(target instanceof Element)) return;
  const hasKey = dragTargets.has(target);
  if (hasKey || target.closest('[data-keyboard]')) drag = { x: clientX, y: clientY, over: target, hasKey };
}

/**
 * A quick hand moves over several keys between two events, so the way between them is walked in small steps:
 * every key passed counts, and each once.
 */
function followDrag({ buttons, clientX, clientY }: MouseEvent) {
  if (buttons !== 1) drag = undefined;
  if (!drag) return;
  const { x, y } = drag;
  const steps = Math.max(1, Math.ceil(Math.hypot(clientX - x, clientY - y) / dragStep));
  for (let step = 1; step <= steps; step++) {
    const part = step / steps;
    const over = document.elementFromPoint(x + (clientX - x) * part, y + (clientY - y) * part);
    if (over === drag.over) continue;
    drag.over = over;
    const touch = over && dragTargets.get(over);
    if (!touch) continue;
    touch(!drag.hasKey);
    drag.hasKey = true;
  }
  drag.x = clientX;
  drag.y = clientY;
}
