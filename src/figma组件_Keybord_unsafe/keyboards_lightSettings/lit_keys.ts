/*
 * Turns the state of keys into changes on an SVG that is already drawn. The drawing holds a full
 * version of the keys for each state, so a key changes its look by showing one version and hiding
 * the others. Each LitKey collects its parts once and remembers the state it shows, which keeps
 * repeated refreshes cheap.
 */
import type { KeyViewState } from '../../store';
import { setAttribute, setStyle, toHexColor } from '../../ui_kit';
import type { KeyboardPicture } from '../helpers/picture_parts';
import type { LightingState } from './lighting_art';

type KeyLight = Pick<KeyViewState, 'isSelected' | 'isHover' | 'keyColor'>;
type LightOf = (key: string) => KeyLight | undefined;

/** Gives the function that shows the keys of a lighting picture as they are told to look. */
export function litKeysOf(picture: KeyboardPicture): (lightOf: LightOf, showsColours: boolean) => void {
  const keys = Object.keys(picture.status['default']?.id ?? {}).map((key) => new LitKey(picture, key));
  return (lightOf, showsColours) => {
    for (const key of keys) key.show(lightOf(key.name), showsColours);
  };
}

/** A key of the picture: of its versions, one for each state, only the right one shows. */
class LitKey {
  private readonly versions: [state: string, part: SVGElement, face: SVGRectElement | null][];
  private shown?: LightingState;

  constructor(
    picture: KeyboardPicture,
    readonly name: string,
  ) {
    // A state whose drawing lacks this key is left out, so the list may be shorter than the number
    // of states.
    this.versions = Object.entries(picture.status).flatMap(([state, { id }]) => {
      const part: SVGElement | undefined = id[name];
      return part ? [[state, part, part.querySelector('rect')]] : [];
    });
  }

  show(light: KeyLight | undefined, showsColours: boolean) {
    // A key without an entry keeps its present look.
    if (!light) return;
    const { isSelected, isHover, keyColor } = light;
    const wanted = isSelected ? (isHover ? 'current_hover' : 'current') : isHover ? 'hover' : 'default';
    // At the first call nothing is shown yet, so every version gets its display set, "disable"
    // included, which is never wanted.
    if (wanted !== this.shown) {
      for (const [state, part] of this.versions) setStyle(part, 'display', state === wanted ? '' : 'none');
      this.shown = wanted;
    }
    // Without a colour the face keeps the fill it had last.
    if (!showsColours || keyColor === undefined) return;
    // Only the visible version is painted; after a change from "default" to "hover" the same call
    // paints the new one.
    const face = this.versions.find(([state]) => state === wanted)?.[2];
    if (face) setAttribute(face, 'fill', toHexColor(keyColor));
  }
}
