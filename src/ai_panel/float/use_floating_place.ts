import { type MouseEvent, useEffect, useRef, useState } from 'react';
import { useDrag } from '../../ui_kit';

export interface Place {
  x: number;
  y: number;
}

/** Of the button with the room for its offer above it, in px. */
const size = { width: 116, height: 160 };
/** Where the pointer holds it: at the middle of the button. */
const grip = { x: 58, y: 100 };
/** Less than this is a click with an unsteady hand. */
const leastMove = 15;

const within = ({ x, y }: Place): Place => ({
  x: Math.max(0, Math.min(x, window.innerWidth - size.width)),
  y: Math.max(0, Math.min(y, window.innerHeight - size.height)),
});

/** Where the user has left it, until the page ends: a recording takes the button away for a while. */
let lastPlace: Place | undefined;

/**
 * The place of something that floats over the page: it rests in a free room, if there is one, until it is dragged.
 * Then it keeps its part of the window.
 */
export function useFloatingPlace(room?: Place) {
  const [ownPlace, setOwnPlace] = useState(() => lastPlace && within(lastPlace));
  useEffect(() => {
    lastPlace = ownPlace;
  }, [ownPlace]);

  const pressedAt = useRef<Place>({ x: 0, y: 0 });
  const hasMoved = useRef(false);

  const { startDrag } = useDrag({
    move({ clientX, clientY }) {
      const { x, y } = pressedAt.current;
      if (Math.max(Math.abs(clientX - x), Math.abs(clientY - y)) <= leastMove) return;
      hasMoved.current = true;
      setOwnPlace(within({ x: clientX - grip.x, y: clientY - grip.y }));
    },
  });

  useEffect(() => {
    let [width, height] = [window.innerWidth, window.innerHeight];
    function keepPart() {
      const [wider, higher] = [window.innerWidth / width, window.innerHeight / height];
      [width, height] = [window.innerWidth, window.innerHeight];
      setOwnPlace((place) => place && within({ x: place.x * wider, y: place.y * higher }));
    }
    window.addEventListener('resize', keepPart);
    return () => window.removeEventListener('resize', keepPart);
  }, []);

  function press(event: MouseEvent) {
    // Else the browser drags the picture or marks the text.
    event.preventDefault();
    pressedAt.current = { x: event.clientX, y: event.clientY };
    hasMoved.current = false;
    startDrag(event);
  }

  /** Whether a click ends a drag and means nothing else. */
  function wasDragged(): boolean {
    const moved = hasMoved.current;
    hasMoved.current = false;
    return moved;
  }

  const isInRoom = !ownPlace && !!room;
  const place = ownPlace ?? (room && { x: room.x - grip.x, y: room.y - grip.y });
  return { place, isInRoom, press, wasDragged };
}
