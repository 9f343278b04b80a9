import type { ArtCell } from '../../ui_kit';
import type { Box } from './hit_areas';

/** A keyboard's art cell: each state has one part for each key id. */
export type KeyboardPicture = ArtCell<object, string>;

/** The key ids of a picture, with their drawings in the state "default". */
export const keyParts = (ui: KeyboardPicture): [key: string, part: SVGGraphicsElement][] =>
  Object.entries(ui.status['default']?.id ?? {});

/** The rectangles in the picture's definitions: where its knobs are. */
export const getDefRects = (ui: KeyboardPicture): SVGRectElement[] => [
  ...(ui.root?.querySelectorAll<SVGRectElement>('defs rect') ?? []),
];

export function boxOf(part: SVGGraphicsElement | undefined): Box {
  const { x, y, width, height } = part?.getBBox() ?? { x: 0, y: 0, width: 0, height: 0 };
  return { x, y, width, height };
}

/** What the rectangle says of itself. Measuring it would make the page lay itself out, and a definition has no layout. */
export function statedBox(rect: SVGRectElement): Box {
  const [shiftX = 0, shiftY = 0] = rect.getAttribute('transform')?.match(/-?\d+/g)?.map(Number) ?? [];
  const { x, y, width, height } = rect;
  return {
    x: x.baseVal.value + shiftX,
    y: y.baseVal.value + shiftY,
    width: width.baseVal.value,
    height: height.baseVal.value,
  };
}

/** Places of the knob keys: their codes follow each other from the left and from the top. */
export function knobBoxes(ui: KeyboardPicture, knobKeyCodes: readonly string[]): Map<string, Box> {
  const boxes = getDefRects(ui).map(statedBox);
  const ascending = (side: 'x' | 'y') => boxes.map((box) => box[side]).sort((a, b) => a - b);
  const [xs, ys] = [ascending('x'), ascending('y')];
  const knobs = keyParts(ui)
    .map(([key]) => key)
    .filter((key) => knobKeyCodes.includes(key));
  return new Map(
    knobs.map((key, order) => {
      const place = knobKeyCodes.indexOf(key);
      const { width = 0, height = 0 } = boxes[order] ?? {};
      return [key, { x: xs[place] ?? 0, y: ys[place] ?? 0, width, height }];
    }),
  );
}
