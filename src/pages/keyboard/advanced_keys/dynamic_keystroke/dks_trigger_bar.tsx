import { type MouseEvent, useLayoutEffect, useRef, useState } from 'react';
import { fractionAlong, useDrag } from '../../../../ui_kit';
import { barWidths, dotSize, spacingIn, type TriggerModes, withBar, withoutAction } from './trigger_modes';

interface DksTriggerBarProps {
  triggerMode: TriggerModes;
  setTriggerMode: (modes: number[]) => void;
}

/** The points of a key's way at which a combination is pressed, and the bars over which it is held. */
export function DksTriggerBar({ triggerMode, setTriggerMode }: DksTriggerBarProps) {
  const ref = useRef<HTMLDivElement>(null);
  const strip = useWidth(ref);
  const drag = useRef({ point: 0, heldAt: 0, drawn: triggerMode });
  const [draggedWidth, setDraggedWidth] = useState(dotSize);
  const modes = triggerMode.length === 4 ? triggerMode : [0, 0, 0, 0];
  const widths = barWidths(modes, strip);
  const spacing = spacingIn(strip);

  /** px from the left end of the strip */
  const placeOf = (pointer: { clientX: number }) => fractionAlong(ref.current!, pointer) * strip;
  function widthAt(pointer: { clientX: number }) {
    const { point, heldAt } = drag.current;
    const widest = strip - dotSize - point * spacing;
    const wanted = placeOf(pointer) - heldAt;
    return wanted + dotSize > widest ? widest : Math.max(dotSize, wanted);
  }
  const { dragging, startDrag } = useDrag({
    move(event) {
      const width = widthAt(event);
      drag.current.drawn = withBar(modes, drag.current.point, width, strip);
      setDraggedWidth(width);
    },
    release: () => setTriggerMode([...drag.current.drawn]),
  });

  function press(point: number, pointer: MouseEvent) {
    const width = widths[point]!;
    drag.current = { point, heldAt: placeOf(pointer) - width, drawn: modes };
    setDraggedWidth(width);
    startDrag(pointer);
  }

  const click = (point: number) =>
    setTriggerMode(modes[point] === 0 ? modes.with(point, 1) : withoutAction(modes, point));

  return (
    <div ref={ref} className="dks-points">
      {modes.map((mode, point) => {
        const width = dragging && drag.current.point === point ? draggedWidth : widths[point]!;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a point is its place
          <div key={point} className="dks-point" style={{ left: point * spacing, zIndex: 4 - point }}>
            <button
              type="button"
              className="dks-mark"
              aria-label={String(point + 1)}
              aria-pressed={mode !== 0}
              style={{ width: mode === 0 ? dotSize : width }}
              onClick={() => click(point)}
            />
            {/* Beside the mark, not in it: the click that ends a drag would take the bar back. */}
            {mode !== 0 && point < 3 && (
              // biome-ignore lint/a11y/noStaticElementInteractions: a handle for the mouse
              <span
                className="dks-grip"
                style={{ left: width - 10 }}
                onMouseDown={(event) => {
                  event.preventDefault();
                  press(point, event);
                }}
              />
            )}
          </div>
        );
      })}
    </div>
  );
}

/** In px of the page, which may be drawn larger or smaller. */
function useWidth(ref: { current: HTMLElement | null }): number {
  const [width, setWidth] = useState(0);
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([entry]) => setWidth(entry!.contentRect.width));
    observer.observe(ref.current!);
    return () => observer.disconnect();
  }, [ref]);
  return width;
}
