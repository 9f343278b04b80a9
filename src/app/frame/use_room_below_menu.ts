import { useEffect, useState } from 'react';

/** px; what the assistant's button needs */
const leastRoom = 72;

/**
 * The middle of the room between the menu and the card of the device, in px of the page: no page has anything there.
 * Nothing while the menu needs it all.
 */
export function useRoomBelowMenu(menuOf: unknown): { x: number; y: number } | undefined {
  const [middle, setMiddle] = useState<{ x: number; y: number }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another device has another menu
  useEffect(() => {
    const menu = document.querySelector('.side-column nav');
    if (!menu) return;
    const observer = new ResizeObserver(() => {
      const { left, right, bottom } = menu.getBoundingClientRect();
      const top = menu.lastElementChild?.getBoundingClientRect().bottom ?? bottom;
      const hasRoom = bottom - top >= leastRoom;
      setMiddle(hasRoom ? { x: (left + right) / 2 + scrollX, y: (top + bottom) / 2 + scrollY } : undefined);
    });
    observer.observe(menu);
    return () => observer.disconnect();
  }, [menuOf]);
  return middle;
}
