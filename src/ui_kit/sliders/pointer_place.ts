import { domHelper } from '../art/dom_helper';
import { fractionOf } from './slider_values';

// The element is measured each time: the window may change its size during a drag.

/** How far along the element the pointer is, 0 to 1. */
export function fractionAlong(element: Element, { clientX }: { clientX: number }) {
  const { x, w } = domHelper.getRect(element);
  return fractionOf(clientX, { min: x, max: x + w });
}

/** How far down. */
export function fractionDown(element: Element, { clientY }: { clientY: number }) {
  const { y, h } = domHelper.getRect(element);
  return fractionOf(clientY, { min: y, max: y + h });
}
