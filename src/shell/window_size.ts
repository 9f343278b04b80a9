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
  return displays.reduce(
    (best, display) => (shared(window, display) > shared(window, best) ? display : best),
    primaryOf(displays),
  );
}

/** At least half of it is, on all displays together. */
export function isInSight(window: Rectangle, displays: Display[]): boolean {
  const inSight = displays.reduce((sum, display) => sum + shared(window, display), 0);
  return inSight >= (window.width * window.height) / 2;
}

const shared = (window: Rectangle, display: Rectangle) =>
  overlap(window.x, window.width, display.x, display.width) *
  overlap(window.y, window.height, display.y, display.height);

const overlap = (start: number, length: number, otherStart: number, otherLength: number) =>
  Math.max(0, Math.min(start + length, otherStart + otherLength) - Math.max(start, otherStart));
