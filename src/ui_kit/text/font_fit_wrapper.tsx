/*
 * Measures a text in the DOM and lowers its font size pixel by pixel until it fits the wrapper's
 * width. Fitting runs after a render when text, target or fonts have changed, and on each resize
 * of the window. The result is kept in a ref, not in state, so that fitting causes no further
 * render.
 */
import {
  type CSSProperties,
  cloneElement,
  forwardRef,
  type ReactElement,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { fontArrivals } from '../theme/fonts';

export interface FontFitWrapperProps {
  children: ReactElement<{ ref?: Ref<HTMLElement>; style?: CSSProperties }>;
  className?: string;
  style?: CSSProperties;
}

/** Shrinks the text of its one child until it fits the width there is. */
export const FontFitWrapper = forwardRef<HTMLDivElement, FontFitWrapperProps>(function FontFitWrapper(
  { children, className, style },
  forwardedRef,
) {
  const outer = useRef<HTMLDivElement>(null);
  const measured = useRef<HTMLElement>(null);
  const fitted = useRef<FittedText>(undefined);
  // The handle is made after the div is attached, so `outer.current` is set by then.
  useImperativeHandle(forwardedRef, () => outer.current!, []);

  function fitToRoom() {
    const target = deepestLast(measured.current);
    if (target && outer.current) fitted.current = fitText(target, outer.current.clientWidth, fitted.current);
  }

  // After every render: the text may be another one now, or wider, since more of its font has arrived.
  useLayoutEffect(() => {
    const { target, text, arrivals } = fitted.current ?? {};
    if (target?.isConnected && target.textContent === text && arrivals === fontArrivals()) return;
    fitToRoom();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads nothing but refs
  useEffect(() => {
    window.addEventListener('resize', fitToRoom);
    return () => window.removeEventListener('resize', fitToRoom);
  }, []);

  // A plain element takes the ref itself, in place of any ref it had, and is kept on one line. A
  // component may not pass a ref on, so a div around it is measured instead.
  const isPlainElement = typeof children.type === 'string';
  return (
    <div ref={outer} className={className} style={{ overflow: 'hidden', width: '100%', ...style }}>
      {isPlainElement ? (
        cloneElement(children, { ref: measured, style: { ...children.props.style, whiteSpace: 'nowrap' } })
      ) : (
        <div ref={measured as Ref<HTMLDivElement>}>{children}</div>
      )}
    </div>
  );
});

interface FittedText {
  target: HTMLElement;
  text: string | null;
  arrivals: number;
  /** the size that the text's own style gave, as written there */
  ownSize: string;
}

function fitText(target: HTMLElement, room: number, last?: FittedText): FittedText {
  const text = target.textContent;
  const arrivals = fontArrivals();
  const isSameText = last?.target === target && last.text === text && last.arrivals === arrivals;
  // Read from the element only at the first fit; later its style holds a fitted size. An empty
  // string is valid too: restoring it lets the inherited size apply again.
  const ownSize = last?.target === target ? last.ownSize : target.style.fontSize;
  if (!isSameText) target.style.fontSize = ownSize;

  let size = Number.parseFloat(getComputedStyle(target).fontSize) || 16;
  target.style.fontSize = `${size}px`;
  // A text about 130px wide at 16px in a room of 100px passes 15, 14 and 13 and stops at 12, where
  // it takes about 97px. Size 0 ends the loop when nothing fits.
  while (size > 0 && target.scrollWidth > room) {
    size = Math.max(0, size - 1);
    target.style.fontSize = `${size}px`;
  }
  return { target, text, arrivals, ownSize };
}

/**
 * Follows the last child at each level: of `b` and `span` side by side it enters the `span`. An
 * element without children is its own result, and null stays null.
 */
function deepestLast(element: HTMLElement | null): HTMLElement | null {
  let deepest = element;
  while (deepest?.lastElementChild) deepest = deepest.lastElementChild as HTMLElement;
  return deepest;
}
