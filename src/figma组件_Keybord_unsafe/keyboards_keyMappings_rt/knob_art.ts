import { type ArtDescriptor, type ArtStateRecord, setAttribute, svgArt } from '../../ui_kit';
import type { KeyLookName, KeyRing } from './key_box_art';

interface KnobLook {
  outline: string;
  outlineOpacity?: number;
}

/** Over the drawn knob. Without a look the part is there for the pointer alone. */
const knobLooks: Record<KeyLookName, KnobLook | undefined> = {
  default: undefined,
  invalid: undefined,
  systemKey: { outline: '#FE4545', outlineOpacity: 0.6 },
  hovered: { outline: '#FE4545', outlineOpacity: 0.5 },
  selected_hovered: { outline: '#FE4545' },
  disabled: { outline: '#FAFF00', outlineOpacity: 0.6 },
  selected: { outline: '#FE4545' },
  changed: { outline: '#74EBD5', outlineOpacity: 0.6 },
};

export interface KnobPart {
  width: number;
  height: number;
  /** The middle of the knob, from the left edge of the part. */
  centre: number;
}

const outlineWidth = 2;

/** One thing that a knob does (turn left, press, turn right), as the slice of the knob that stands for it. */
export function knobArt({ width, height, centre }: KnobPart): ArtDescriptor<'default'> {
  const radius = height / 2 - outlineWidth;
  const left = Math.max(outlineWidth / 2, centre - radius);
  const right = Math.min(width - outlineWidth / 2, centre + radius);
  const rise = (x: number) => Math.sqrt(Math.max(0, radius ** 2 - (x - centre) ** 2));
  const at = (x: number, side: 1 | -1) => `${x} ${height / 2 + side * rise(x)}`;
  const arc = `A${radius} ${radius} 0 0 1`;
  const slice = `M${at(left, -1)}${arc} ${at(right, -1)}L${at(right, 1)}${arc} ${at(left, 1)}Z`;
  // The pointer gets the whole part.
  return svgArt(width, height, {
    default: `<g id="#knobRect"><path d="${slice}" fill="#FFFFFF" stroke-width="${outlineWidth}" /></g><defs><rect width="${width}" height="${height}" /></defs>`,
  });
}

export function wearKnobLook(parts: ArtStateRecord['id'], name: KeyLookName, ring: KeyRing) {
  const look = knobLooks[ring ?? name];
  const slice: SVGElement = parts.knobRect.firstElementChild;
  setAttribute(slice, 'fill-opacity', look ? 0.5 : 0.01);
  setAttribute(slice, 'stroke', look?.outline ?? 'none');
  setAttribute(slice, 'stroke-opacity', look?.outlineOpacity ?? 1);
}
