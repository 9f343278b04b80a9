import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { appStore, type LightFrame } from '../../store';
import { useFrameRefresh } from '../../ui_kit';
import { LightFrameCell } from './light_frame_cell';
import { PictureFrameCell } from './picture_frame_cell';
import './frame_strip.css';

export interface FrameStripProps {
  /** whose frames: the light editor's, or the pictures of the drawing board */
  frameObjectType?: 'lightCustomization' | 'drawingBoard';
  /** px; the full width without it */
  maxWidth?: number;
}

/** The frames of an animation in a row: the user picks one, and says how long each light frame lasts. */
export function FrameStrip({ frameObjectType, maxWidth }: FrameStripProps) {
  return frameObjectType === 'lightCustomization' ? (
    <LightFrames maxWidth={maxWidth} />
  ) : (
    <PictureFrames maxWidth={maxWidth} />
  );
}

function LightFrames({ maxWidth }: { maxWidth: number | undefined }) {
  const { totalFrames, currentIndex, hideFrameDelay, isPlayingPreview } =
    appStore.state_lightCustomizationPage;
  useFrameRefresh(isPlayingPreview);
  const [edited, setEdited] = useState<number>();
  return (
    <Strip maxWidth={maxWidth} current={currentIndex}>
      {totalFrames.map(({ delay }: LightFrame, index) => (
        <LightFrameCell
          // biome-ignore lint/suspicious/noArrayIndexKey: a frame is known by its place
          key={index}
          index={index}
          delay={hideFrameDelay ? undefined : delay}
          isCurrent={index === currentIndex}
          isEdited={index === edited}
          onEdit={setEdited}
        />
      ))}
    </Strip>
  );
}

function PictureFrames({ maxWidth }: { maxWidth: number | undefined }) {
  useFrameRefresh();
  const { totalFrames, currentIndex } = appStore.drawingBoard;
  return (
    <Strip maxWidth={maxWidth} current={currentIndex}>
      {totalFrames.map((picture, index) => (
        <PictureFrameCell
          // biome-ignore lint/suspicious/noArrayIndexKey: a frame is known by its place
          key={index}
          index={index}
          picture={picture}
          isCurrent={index === currentIndex}
        />
      ))}
    </Strip>
  );
}

interface StripProps {
  maxWidth: number | undefined;
  current: number;
  children: ReactNode;
}

/** Keeps the current frame in sight, and turns with the mouse wheel. */
function Strip({ maxWidth, current, children }: StripProps) {
  const strip = useRef<HTMLDivElement>(null);
  useSidewaysWheel(strip);
  useLayoutEffect(() => {
    const row = strip.current!;
    const frame = row.children[current];
    if (!(frame instanceof HTMLElement)) return;
    const end = frame.offsetLeft + frame.offsetWidth - row.clientWidth;
    if (frame.offsetLeft < row.scrollLeft) row.scrollLeft = frame.offsetLeft;
    else if (end > row.scrollLeft) row.scrollLeft = end;
  }, [current]);
  return (
    <div ref={strip} className="frame-strip" style={{ maxWidth }}>
      {children}
    </div>
  );
}

function useSidewaysWheel(strip: RefObject<HTMLElement | null>) {
  useEffect(() => {
    const row = strip.current!;
    /** Where the running movement ends: a quick turn of the wheel adds up. */
    let goal: number | undefined;
    function turn(event: WheelEvent) {
      if (event.deltaY === 0) return;
      event.preventDefault();
      const end = row.scrollWidth - row.clientWidth;
      goal = Math.max(0, Math.min(end, (goal ?? row.scrollLeft) + event.deltaY));
      row.scrollTo({ left: goal, behavior: 'smooth' });
    }
    function rest() {
      goal = undefined;
    }
    // The renderer listens passively, and the page would scroll as well.
    row.addEventListener('wheel', turn, { passive: false });
    row.addEventListener('scrollend', rest);
    return () => {
      row.removeEventListener('wheel', turn);
      row.removeEventListener('scrollend', rest);
    };
  }, [strip]);
}
