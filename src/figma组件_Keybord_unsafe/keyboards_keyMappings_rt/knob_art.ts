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

/** One thing that a knob does (turn left, press, turn right), as the slice of the knob that stands for it. */
export function knobArt({ width, height, centre }: KnobPart): ArtDescriptor<'default'> {
  const disc = `<circle cx="${centre}" cy="${height / 2}" r="${height / 2 - 1.5}" fill="#FFFFFF" stroke-width="3" />`;
  const box = `<clipPath id="__id__0"><rect width="${width}" height="${height}" /></clipPath>`;
  return svgArt(width, height, {
    default: `<g id="#knobRect" clip-path="url(#__id__0)">${disc}</g><defs>${box}</defs>`,
  });
}

export function wearKnobLook(parts: ArtStateRecord['id'], name: KeyLookName, ring: KeyRing) {
  const look = knobLooks[ring ?? name];
  const disc: SVGElement = parts.knobRect.firstElementChild;
  setAttribute(disc, 'fill-opacity', look ? 0.5 : 0.01);
  setAttribute(disc, 'stroke', look?.outline ?? 'none');
  setAttribute(disc, 'stroke-opacity', look?.outlineOpacity ?? 1);
}
