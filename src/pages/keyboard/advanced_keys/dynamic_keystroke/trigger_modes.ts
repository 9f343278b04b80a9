/**
 * What happens at the four points of a key's way: 0 nothing, 1 a single press, 2 held until the next point, 3 held
 * over several points, of which those between carry 2 or 3.
 */
export type TriggerModes = readonly number[];

/** px; a mark and the shortest bar */
export const dotSize = 22;

/** From one point to the next in a strip of this width. */
export const spacingIn = (strip: number) => (strip - dotSize) / 3;

/** The width of the bar at each point. */
export function barWidths(modes: TriggerModes, strip: number): number[] {
  const spacing = spacingIn(strip);
  const widths = modes.map((mode, point) => (mode === 2 && point < 3 ? spacing : dotSize));
  const start = modes.indexOf(3);
  if (start === 0 && modes[1] === 3) return [3 * spacing, dotSize, dotSize, dotSize];
  if (start === 0) return [2 * spacing, dotSize, widths[2]!, dotSize];
  if (start === 1) return [widths[0]!, 2 * spacing, dotSize, dotSize];
  return widths;
}

/** The point's action ends, and with it what a long bar had marked on its way. */
export function withoutAction(modes: TriggerModes, point: number): number[] {
  const next = [...modes];
  if (modes[point] === 3) {
    const [, second, third] = modes;
    if (point === 0 && second === 3 && third === 2) next[2] = 0;
    if (point === 0 && (second === 3 || second === 2)) next[1] = 0;
    if (point === 1 && third === 2) next[2] = 0;
  }
  next[point] = 0;
  return next;
}

/** What a bar means that was drawn this wide. One that was longer before leaves nothing behind. */
export function withBar(modes: TriggerModes, point: number, width: number, strip: number): number[] {
  const next = withoutAction(modes, point);
  const spacing = spacingIn(strip);
  const reachesSecondNext = width > spacing + dotSize;
  const reachesLast = width > 2 * spacing + dotSize;
  next[point] = width > dotSize ? 2 : 1;
  if (point === 0 && reachesLast) next.splice(0, 3, 3, 3, 2);
  else if (point === 0 && reachesSecondNext) next.splice(0, 2, 3, 2);
  else if (point === 1 && reachesSecondNext && !reachesLast) next.splice(1, 2, 3, 2);
  return next;
}
