/*
 * Turns DOM events on a referenced element into booleans that render the calling component again
 * when they change. The hooks share one pattern: an effect reads `ref.current`, adds native
 * listeners that set the state, and removes them in its cleanup. The effects depend on the ref
 * object alone, so the element must exist when they first run and stay the same one afterwards.
 */
import { useEffect, useState } from 'react';
import type { DivRef } from '../art/use_art_cell';

/** True while the left mouse button is held on the element. */
export function usePressed(ref: DivRef): boolean {
  const [pressed, setPressed] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    // Button 0 is the left one; a right click, button 2, changes nothing.
    const press = (event: MouseEvent) => event.button === 0 && setPressed(true);
    const release = (event: MouseEvent) => event.button === 0 && setPressed(false);
    // Ends the press even with the button still down. Coming back does not restore it; that takes
    // a new mousedown.
    const leave = () => setPressed(false);
    element.addEventListener('mousedown', press);
    element.addEventListener('mouseup', release);
    element.addEventListener('mouseleave', leave);
    // A release on the element bubbles up to here as well; setting false twice does no harm.
    document.addEventListener('mouseup', release);
    return () => {
      element.removeEventListener('mousedown', press);
      element.removeEventListener('mouseup', release);
      element.removeEventListener('mouseleave', leave);
      document.removeEventListener('mouseup', release);
    };
  }, [ref]);
  return pressed;
}

/** True while the pointer is over the element. */
export function useHover(ref: DivRef): boolean {
  const [hovered, setHovered] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const enter = () => setHovered(true);
    const leave = () => setHovered(false);
    element.addEventListener('mouseenter', enter);
    element.addEventListener('mouseleave', leave);
    return () => {
      element.removeEventListener('mouseenter', enter);
      element.removeEventListener('mouseleave', leave);
    };
  }, [ref]);
  return hovered;
}

/** True while the keyboard has led the focus to the element: what a pointer shows by lying over it must show too. */
export function useKeyboardFocus(ref: DivRef): boolean {
  const [focused, setFocused] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    // Asked in the moment of focusing, and not again until the next focus event.
    const enter = () => setFocused(element.matches(':focus-visible'));
    const leave = () => setFocused(false);
    element.addEventListener('focus', enter);
    element.addEventListener('blur', leave);
    return () => {
      element.removeEventListener('focus', enter);
      element.removeEventListener('blur', leave);
    };
  }, [ref]);
  return focused;
}

/** True while the pointer is over the element's vertical scrollbar. */
export function useScrollbarHover(ref: DivRef): boolean {
  const [hovered, setHovered] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    // A scrollbar is no element that could be entered, so each move is measured against its place.
    const move = (event: MouseEvent) => setHovered(isOverScrollbar(element, event));
    const leave = () => setHovered(false);
    element.addEventListener('mousemove', move);
    element.addEventListener('mouseleave', leave);
    return () => {
      element.removeEventListener('mousemove', move);
      element.removeEventListener('mouseleave', leave);
    };
  }, [ref]);
  return hovered;
}

function isOverScrollbar(element: HTMLElement, { clientX, clientY }: MouseEvent) {
  // The offset width includes scrollbar and borders, the client width neither: 200 - 185 leaves a
  // strip of 15. Scrollbars that lie over the content take no width, so without borders the answer
  // is false.
  const strip = element.offsetWidth - element.clientWidth;
  if (strip <= 0) return false;
  const box = element.getBoundingClientRect();
  // Expects the bar at the right edge and adds 2 pixels on its inner side: with the edge at 300
  // and a strip of 15, 283 to 300 counts.
  const inStrip = clientX >= box.right - strip - 2 && clientX <= box.right;
  return inStrip && clientY >= box.top && clientY <= box.bottom;
}
