import type { Display, Rectangle } from './host';

export const usualSize = { width: 1595, height: 830 };

/** Windows take three quarters of the display's height at most. */
export function windowScale(displayHeight: number): number {
  return Math.min(1, Math.round(0.75 * displayHeight) / usualSize.height);
}

/** The usual window in the middle of an area. Only its size is rounded before that. */
export function usualBounds(displayHeight: number, area: Rectangle): Rectangle {
  const scale = windowScale(displayHeight);
  const width = usualSize.width * scale;
  const height = usualSize.height * scale;
  return { ...centred({ width, height }, area), width: Math.round(width), height: Math.round(height) };
}

export function centred(
  { width, height }: { width: number; height: number },
  { x, y, ...area }: Rectangle,
): Rectangle {
  return {
    x: Math.floor(x + (area.width - width) / 2),
    y: Math.floor(y + (area.height - height) / 2),
    width,
    height,
  };
}

export const primaryOf = (displays: Display[]): Display =>
  displays.find(({ isPrimary }) => isPrimary) ?? displays[0]!;

/** The display that shows most of the window. */
export function displayOf(window: Rectangle, displays: Display[]): Display {
  const shared = (display: Display) =>
    overlap(window.x, window.width, display.x, display.width) *
    overlap(window.y, window.height, display.y, display.height);
  return displays.reduce(
    (best, display) => (shared(display) > shared(best) ? display : best),
    primaryOf(displays),
  );
}

const overlap = (start: number, length: number, otherStart: number, otherLength: number) =>
  Math.max(0, Math.min(start + length, otherStart + otherLength) - Math.max(start, otherStart));
