/*
 * Shared steps of both horizontal sliders: pick the state to show, then place the thumb and fill
 * of the record that this returns.
 */
import type { ArtCell, ArtStateRecord } from '../art/art_cell';
import { setAttribute } from '../art/dom_helper';

type HorizontalCell = ArtCell<object, 'drag' | 'default' | 'disable'>;

export function showState(cell: HorizontalCell, disabled: boolean, dragging: boolean) {
  return cell.show((state) => (disabled ? state.disable : dragging ? state.drag : state.default))!;
}

/** Puts the thumb at the value, and the fill up to it. */
export function drawValue({ id }: ArtStateRecord, width: number, fraction: number) {
  // In units of the drawing: width 360 and fraction 0.25 give 90.
  const thumbX = width * fraction;
  setAttribute(id.fill, 'width', thumbX);
  setAttribute(id.thumb.querySelector('circle'), 'cx', thumbX);
  return thumbX;
}
