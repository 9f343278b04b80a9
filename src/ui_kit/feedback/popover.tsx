/*
 * Draws a help bubble in the document body beside a trigger element. The bubble is first rendered
 * transparent because its size must be measured before it can be placed; an animation frame later
 * placeBeside works out its position and it fades in. Resizing and scrolling place it again. A
 * press outside both bubble and trigger is passed to the owner, who alone decides whether the
 * bubble stays visible.
 */
import {
  type CSSProperties,
  memo,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { pageZoom, zoomedPlace } from '../layout/page_zoom';
import { TextLabel } from '../text/text_label';

export type PopoverSide = 'top' | 'bottom' | 'left' | 'right';

export interface PopoverProps {
  /** a list gives one paragraph for each entry */
  text?: string | string[];
  /** side of the trigger on which the bubble opens */
  position?: PopoverSide;
  width?: number;
  visible?: boolean;
  /**
   * While this points at no element, the bubble stays transparent and presses outside are not
   * reported.
   */
  triggerRef?: RefObject<HTMLElement | null>;
  onClickOutside?: () => void;
}

/** A help bubble that points at the element which opened it. */
export const Popover = memo(function Popover({ visible, ...rest }: PopoverProps) {
  // Bubble is mounted just while visible, so each opening starts unplaced and a hidden popover
  // keeps no listeners.
  return visible ? createPortal(<Bubble {...rest} />, document.body) : null;
});

function Bubble({ text = [], position = 'top', width = 200, triggerRef, onClickOutside }: PopoverProps) {
  const bubble = useRef<HTMLDivElement>(null);
  const [place, setPlace] = useState<BubblePlace>();
  const paragraphs = typeof text === 'string' ? [text] : text;
  // A single string for the effect to compare: a list written inline is a new array on each render
  // and would set up the placing again every time.
  const content = paragraphs.join('\n');

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text gives the bubble another size
  useEffect(() => {
    const placeBubble = () => {
      if (!bubble.current || !triggerRef?.current) return;
      const trigger = triggerRef.current.getBoundingClientRect();
      setPlace(placeBeside(trigger, bubble.current.getBoundingClientRect(), position));
    };
    const firstPlacing = requestAnimationFrame(placeBubble);
    window.addEventListener('resize', placeBubble);
    // Captured, since the scrolling of a box within the page does not bubble.
    document.addEventListener('scroll', placeBubble, true);
    // The scroll listener is found again only with the same capture flag, so true must be passed
    // here too.
    return () => {
      cancelAnimationFrame(firstPlacing);
      window.removeEventListener('resize', placeBubble);
      document.removeEventListener('scroll', placeBubble, true);
    };
  }, [triggerRef, position, width, content]);

  // The ref carries the newest callback to the listener below, which then need not be registered
  // again when the owner passes a new function on each render.
  const clickedOutside = useRef(onClickOutside);
  useLayoutEffect(() => {
    clickedOutside.current = onClickOutside;
  });
  useEffect(() => {
    const press = ({ target }: MouseEvent) => {
      const own = [bubble.current, triggerRef?.current];
      // A press on the trigger does not count as outside, so it leaves the trigger's own handler
      // to open or close the bubble.
      if (own.every((element) => element && !element.contains(target as Node))) clickedOutside.current?.();
    };
    // Captured, since some widgets keep their press to themselves.
    document.addEventListener('mousedown', press, true);
    return () => document.removeEventListener('mousedown', press, true);
  }, [triggerRef]);

  return (
    <div
      ref={bubble}
      role="tooltip"
      dir="auto"
      style={{ ...bubbleStyle, zoom: pageZoom(), width, opacity: place ? 1 : 0, ...place?.bubble }}
    >
      {paragraphs.map((paragraph, index) => (
        <TextLabel
          // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs have no other identity
          key={index}
          type="辅助内容"
          text={paragraph}
          wrap
          style={index < paragraphs.length - 1 ? { marginBottom: '0.5rem' } : undefined}
        />
      ))}
      <div style={{ ...arrowStyle, ...arrowPlaces[position], ...place?.arrow }} />
    </div>
  );
}

/**
 * The arrow is a 12 px square centred on the bubble's edge and turned by an eighth, so it sticks
 * out about 8.5 px and fits into this gap.
 */
const gap = 12;
const windowMargin = 8;
const arrowSize = 12;

interface BubblePlace {
  bubble: CSSProperties;
  /** within the bubble */
  arrow: { left: number } | { top: number };
}

/** The bubble stays within the window, and its arrow with the trigger. */
function placeBeside(trigger: DOMRect, bubble: DOMRect, side: PopoverSide): BubblePlace {
  const besideX = trigger.left + (trigger.width - bubble.width) / 2;
  const besideY = trigger.top + (trigger.height - bubble.height) / 2;
  // The bubble keeps the requested side even when space is short there; it is just pushed back
  // into the window afterwards.
  const wanted = {
    top: { left: besideX, top: trigger.top - bubble.height - gap },
    bottom: { left: besideX, top: trigger.bottom + gap },
    left: { left: trigger.left - bubble.width - gap, top: besideY },
    right: { left: trigger.right + gap, top: besideY },
  }[side];
  // In a window 1000 px wide, a 200 px bubble over a trigger at 950 with width 40 wants 870 and
  // gets 1000 - 200 - 8 = 792. A bubble larger than the window starts at the margin, since the
  // outer max wins.
  const within = (at: number, size: number, room: number) =>
    Math.max(windowMargin, Math.min(at, room - size - windowMargin));
  const left = within(wanted.left, bubble.width, window.innerWidth);
  const top = within(wanted.top, bubble.height, window.innerHeight);
  const isAboveOrBelow = side === 'top' || side === 'bottom';
  // The arrow lies inside the zoomed bubble, so window pixels are divided by the zoom. In the
  // example above, the trigger's centre at 970 is 178 px into the bubble, and the arrow starts at
  // 172 at zoom 1.
  const arrowAt = (px: number) => px / pageZoom() - arrowSize / 2;
  return {
    bubble: zoomedPlace({ left, top }),
    arrow: isAboveOrBelow
      ? { left: arrowAt(trigger.left + trigger.width / 2 - left) }
      : { top: arrowAt(trigger.top + trigger.height / 2 - top) },
  };
}

/**
 * The zero position holds until the first placing overrides it. With pointerEvents off, presses
 * reach whatever lies beneath the bubble.
 */
const bubbleStyle: CSSProperties = {
  position: 'fixed',
  left: 0,
  top: 0,
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'flex-start',
  textAlign: 'start',
  boxSizing: 'border-box',
  padding: '12px',
  background: '#B4EFE4',
  borderRadius: '8px',
  boxShadow: '0 2px 8px rgba(0, 0, 0, 0.15)',
  zIndex: 9999,
  pointerEvents: 'none',
  transition: 'opacity 0.15s',
};

const arrowStyle: CSSProperties = {
  position: 'absolute',
  width: arrowSize,
  height: arrowSize,
  background: '#B4EFE4',
  boxShadow: '4px 4px 8px -4px rgba(0, 0, 0, 0.15)',
};

/**
 * The -6px is half of arrowSize and puts the arrow's centre on the edge; change both together.
 */
const arrowPlaces: Record<PopoverSide, CSSProperties> = {
  top: { bottom: '-6px', transform: 'rotate(45deg)' },
  bottom: { top: '-6px', transform: 'rotate(225deg)' },
  left: { right: '-6px', transform: 'rotate(135deg)' },
  right: { left: '-6px', transform: 'rotate(-45deg)' },
};
