import { type HTMLAttributes, useRef } from 'react';

/** Unit steps to the right and down. */
const directions: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/**
 * A keyboard picture for those who use no mouse: Tab leads to the picture, the arrow keys from key to key, and
 * Space and Enter press one. The keys notice no difference to a pointer.
 */
export function useKeyCursor(): HTMLAttributes<HTMLDivElement> {
  const cursor = useRef<Element>(undefined);

  function moveTo(picture: Element, area: Element | undefined) {
    cursor.current?.dispatchEvent(new MouseEvent('mouseleave'));
    if (!area) return;
    area.dispatchEvent(new MouseEvent('mouseenter'));
    cursor.current = area;
    picture.setAttribute('aria-activedescendant', area.closest('[role="option"]')?.id ?? '');
  }

  return {
    role: 'listbox',
    tabIndex: 0,
    onMouseDown: ({ currentTarget: picture }) => picture.blur(),
    onFocus({ currentTarget: picture }) {
      // The pointer gives the focus too, and whoever types after a click means something else.
      if (picture.matches(':focus-visible')) moveTo(picture, cursor.current ?? areasOf(picture)[0]);
      else picture.blur();
    },
    onBlur: ({ currentTarget: picture }) => moveTo(picture, undefined),
    onKeyDown(event) {
      const direction = directions[event.key];
      const isPress = event.key === ' ' || event.key === 'Enter';
      const { current: area } = cursor;
      if (!area || !(direction || isPress)) return;
      event.preventDefault();
      if (direction)
        moveTo(event.currentTarget, nextArea(area, areasOf(event.currentTarget), direction) ?? area);
      else if (!event.repeat) area.dispatchEvent(new MouseEvent('mousedown', { buttons: 1 }));
    },
  };
}

/** Of the keys that take the pointer. */
const areasOf = (picture: Element) =>
  [...picture.querySelectorAll('[data-key]')].filter(
    (area) => getComputedStyle(area).pointerEvents !== 'none',
  );

/** The nearest one that way. Those of other rows, or columns, count only where there is nothing else. */
function nextArea(from: Element, areas: readonly Element[], [x, y]: readonly [number, number]) {
  const start = from.getBoundingClientRect();
  let next: { area: Element; distance: number } | undefined;
  for (const area of areas) {
    const box = area.getBoundingClientRect();
    const right = gap(start.left, start.right, box.left, box.right);
    const down = gap(start.top, start.bottom, box.top, box.bottom);
    const ahead = right * x + down * y;
    const aside = Math.abs(x ? down : right);
    const offset = Math.abs(x ? box.top - start.top : box.left + box.right - start.left - start.right);
    const distance = ahead + aside * 1000 + offset / 10;
    if (ahead > 0 && (!next || distance < next.distance)) next = { area, distance };
  }
  return next?.area;
}

/** How far the second span lies behind the first, negative before it, 0 beside it. Spans that touch are apart. */
function gap(start: number, end: number, otherStart: number, otherEnd: number) {
  if (otherStart > end - 1) return otherStart - end + 1;
  if (otherEnd < start + 1) return otherEnd - start - 1;
  return 0;
}
