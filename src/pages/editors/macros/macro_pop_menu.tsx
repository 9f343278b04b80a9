/*
 * Lays a menu over the cell of a macro step, with choices at its top, right or bottom and, for
 * some, further choices beside them. The owner decides when it closes: it sets the closing flag,
 * the menu fades, and then the owner is called back to remove it and act.
 */
import { type CSSProperties, type Ref, useEffect } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { FixedPortal } from '../../../page_parts';
import { pageZoom } from '../../../ui_kit';
import './macro_pop_menu.css';

export interface MacroMenuItem {
  text: TextKey;
  direction: 'top' | 'right' | 'bottom';
  onClick?: () => void;
  /**
   * An item with these can do without a click handler of its own.
   */
  children?: { text: TextKey; onClick: () => void }[];
}

interface MacroPopMenuProps {
  targetElement: Element;
  menuElement: Ref<HTMLDivElement>;
  items: MacroMenuItem[];
  /** It fades out, then it is gone and has done what was chosen. */
  isClosing: boolean;
  onClosed: () => void;
}

/**
 * In ms; the fade in the stylesheet has to fit in this time, or it is cut short.
 */
const fadeTime = 150;
/** px to the right of the cell that further choices take, in the longest language. */
const roomForMore = 240;

/** What can be done with a step, around its cell. */
export function MacroPopMenu({ targetElement, menuElement, items, isClosing, onClosed }: MacroPopMenuProps) {
  const strings = getStrings();
  // Measured at each render in window pixels. A cell at left 900 and 100 wide, at zoom 1, needs
  // 900 + 100 + 240 = 1240 px and so counts as crowded in a window of 1200.
  const { top, left, width, height } = targetElement.getBoundingClientRect();
  // Sizes set inside the zoomed page are scaled again, so measured pixels are divided by this: at
  // zoom 0.5, a cell measured at 35 px gets a width of 70.
  const zoom = pageZoom();

  // biome-ignore lint/correctness/useExhaustiveDependencies: it closes once
  useEffect(() => {
    if (!isClosing) return;
    // The callback is the one from the render in which closing began; later renders do not restart
    // the wait. If the menu is unmounted before the time is up, the callback never runs.
    const timer = setTimeout(onClosed, fadeTime);
    return () => clearTimeout(timer);
  }, [isClosing]);

  return (
    <FixedPortal top={top} left={left}>
      <div
        ref={menuElement}
        className="macro-menu"
        data-closing={isClosing || undefined}
        data-crowded={left + width + roomForMore * zoom > innerWidth || undefined}
        style={
          {
            width: width / zoom,
            height: height / zoom,
            '--window-end': `${(innerHeight - top) / zoom}px`,
          } as CSSProperties
        }
      >
        {items.map(({ text, direction, onClick, children }) => (
          <div key={text} className="macro-menu-item" data-side={direction}>
            <button type="button" onClick={onClick}>
              {strings[text]}
            </button>
            {children && (
              <div className="macro-menu-more">
                {children.map((child) => (
                  <button key={child.text} type="button" onClick={child.onClick}>
                    {strings[child.text]}
                  </button>
                ))}
              </div>
            )}
          </div>
        ))}
      </div>
    </FixedPortal>
  );
}
