/*
 * Draws one toast and turns pointer gestures on it into a call of onClose. Pressing notes where
 * the pointer began, moving shifts the card sideways, and letting go either closes it or puts it
 * back. The card never removes itself: its owner does so and passes the state in by "visible". The
 * icon table also defines which kinds exist, for the type as well as for the check at run time.
 */
import { type PointerEvent, useRef, useState } from 'react';
import { pageZoom } from '../../ui_kit';

const icons = {
  success: { colour: '#2fa86b', path: 'M5 12.5l4.5 4.5L19 7.5' },
  error: { colour: '#e5484d', path: 'M7 7l10 10M17 7L7 17' },
  warning: { colour: '#d98a00', path: 'M12 6v7M12 17v.01' },
  info: { colour: '#5582c7', path: 'M12 11v6M12 7v.01' },
  loading: { colour: '#989898', path: 'M12 4a8 8 0 1 1-8 8' },
};

type ToastKind = keyof typeof icons;

/**
 * Own keys only: a name such as "toString", which every object inherits, is no kind.
 */
export const isToastKind = (type: string): type is ToastKind => Object.hasOwn(icons, type);

interface ToastCardProps {
  type: ToastKind;
  text: string;
  visible: boolean;
  closeOnClick: boolean;
  /** It can be pushed aside. */
  draggable: boolean;
  onClose: () => void;
}

/**
 * Pixels to either side, as the pointer measures them.
 */
const farEnough = 80;

export function ToastCard({ type, text, visible, closeOnClick, draggable, onClose }: ToastCardProps) {
  // Undefined while no button is down, so that mere hovering moves nothing.
  const start = useRef<number>(undefined);
  const [shift, setShift] = useState(0);
  const { colour, path } = icons[type];
  // The pointer is measured without the zoom, while the card's own lengths are multiplied by it.
  // At zoom 2 a shift of 100 is therefore written as 50px and follows the pointer exactly.
  const zoom = pageZoom();

  function take(event: PointerEvent) {
    if (!draggable) return;
    start.current = event.clientX;
    // With the capture, moves and the release still arrive when the pointer has left the card.
    event.currentTarget.setPointerCapture(event.pointerId);
  }
  function push(event: PointerEvent) {
    if (start.current !== undefined) setShift(event.clientX - start.current);
  }
  function letGo() {
    // A shift of 81 closes and one of 80 goes back. Below 4 it counts as a click, which closes
    // only where closeOnClick allows it. A card that is not draggable keeps 0, so that each
    // release is a click.
    const isPushedAside = Math.abs(shift) > farEnough;
    if (isPushedAside || (closeOnClick && Math.abs(shift) < 4)) onClose();
    else setShift(0);
    start.current = undefined;
  }

  return (
    <div
      className="toast"
      data-above-lock=""
      data-visible={visible}
      role={type === 'error' ? 'alert' : 'status'}
      style={{ zoom, translate: `${shift / zoom}px` }}
      onPointerDown={take}
      onPointerMove={push}
      onPointerUp={letGo}
    >
      <svg width="22" height="22" viewBox="0 0 24 24" aria-hidden="true" data-turns={type === 'loading'}>
        <path
          d={path}
          fill="none"
          stroke={colour}
          strokeWidth="2.4"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </svg>
      <span>{text}</span>
    </div>
  );
}
