export interface Cell {
  x: number;
  y: number;
}

/** The cells between two places of the pen, both included: a fast pen tells only some of those that it crosses. */
export function cellsBetween(last: Cell | undefined, cell: Cell): Cell[] {
  if (!last) return [cell];
  const [dx, dy] = [cell.x - last.x, cell.y - last.y];
  const steps = Math.max(Math.abs(dx), Math.abs(dy));
  if (steps <= 1) return [cell];
  return Array.from({ length: steps + 1 }, (_, step) => ({
    x: Math.round(last.x + (dx / steps) * step),
    y: Math.round(last.y + (dy / steps) * step),
  }));
}

export interface View {
  /** 1 to 5 */
  scale: number;
  /** Of the canvas within its box, in pixels of the window. */
  x: number;
  y: number;
}

export const wholeView: View = { scale: 1, x: 0, y: 0 };
const mostScale = 5;

interface BoxSize {
  width: number;
  height: number;
}

/** The canvas never leaves a part of its box empty. */
export function within({ scale, x, y }: View, { width, height }: BoxSize): View {
  const hold = (offset: number, size: number) => Math.min(0, Math.max(offset, size * (1 - scale)));
  return { scale, x: hold(x, width), y: hold(y, height) };
}

/** One step nearer or away. The point under the pointer, told within the box, stays where it is. */
export function zoom(view: View, by: 1 | -1, pointer: Cell, box: BoxSize): View {
  const scale = view.scale + by;
  if (scale < 1 || scale > mostScale) return view;
  const follow = (offset: number, at: number) => at - ((at - offset) / view.scale) * scale;
  return within({ scale, x: follow(view.x, pointer.x), y: follow(view.y, pointer.y) }, box);
}
