import { type ArtDescriptor, svgArt } from '../../ui_kit';
import type { KeyLookName } from './key_box_art';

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

const artByShape = new Map<string, ArtDescriptor<KeyLookName>>();

/** One thing that a knob does (turn left, press, turn right), as the slice of the knob that stands for it. */
export function knobArt(part: KnobPart): ArtDescriptor<KeyLookName> {
  const shape = `${part.width} ${part.height} ${part.centre}`;
  let art = artByShape.get(shape);
  if (!art) artByShape.set(shape, (art = drawKnobPart(part)));
  return art;
}

function drawKnobPart({ width, height, centre }: KnobPart) {
  const states = Object.entries(knobLooks).map(([name, look], index) => {
    const clip = `__id__${index}`;
    const stroke = look
      ? `fill-opacity="0.5" stroke="${look.outline}" stroke-opacity="${look.outlineOpacity ?? 1}" stroke-width="3"`
      : 'fill-opacity="0.01"';
    const disc = `<circle cx="${centre}" cy="${height / 2}" r="${height / 2 - 1.5}" fill="#FFFFFF" ${stroke} />`;
    const box = `<clipPath id="${clip}"><rect width="${width}" height="${height}" /></clipPath>`;
    return [name, `<g id="#knobRect" clip-path="url(#${clip})">${disc}</g><defs>${box}</defs>`];
  });
  return svgArt<KeyLookName>(width, height, Object.fromEntries(states));
}
