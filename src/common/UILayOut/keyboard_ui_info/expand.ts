import { capLabels } from './cap_labels';
import type { KeyboardUiInfo, KeyboardUiKey } from './types';

const keySize = 40;
const gap = 6;
const knobSize = 52;
/** How far a knob stands out of its row, above and below. */
const knobOverhang = (knobSize - keySize) / 2;

type Box = Pick<KeyboardUiKey, 'x' | 'y' | 'width' | 'height'>;

/** A knob is drawn as one box for each thing it does, side by side. */
function knobBoxes(ids: string[], left: number, top: number): [id: string, box: Box][] {
  const edge = (part: number) => left + Math.round((knobSize * part) / ids.length);
  return ids.map((id, part) => [
    id,
    { x: edge(part), y: top, width: edge(part + 1) - edge(part), height: knobSize },
  ]);
}

/**
 * Places the keys of a board. A row is a text of key ids from left to right:
 *
 *     KeyA             a key of 40 px, 6 px from the one before
 *     Tab:66           a key 66 px wide
 *     NumpadAdd:40x86  a key over two rows
 *     @707             the next key begins at x 707
 *     knob:A,B,C       a knob; its ids stand for left turn, press and right turn
 *
 * Rows follow each other every 46 px; a number between them is further space. `labels` replaces
 * single cap labels.
 */
export function keyboardUiInfo(
  rows: (string | number)[],
  labels: Readonly<Record<string, string>> = {},
): KeyboardUiInfo {
  const layout: KeyboardUiInfo['layout'] = {};
  const place = (id: string, box: Box, type: KeyboardUiKey['type']) => {
    const kind = id.replace(/_(index)?\d+$/, '');
    const label = labels[id] ?? capLabels[kind] ?? kind;
    layout[id] = { ...box, type, displayText: label.split('\n') };
  };

  let y = 1;
  for (const row of rows) {
    if (typeof row === 'number') {
      y += row;
      continue;
    }
    if (row.includes('knob:')) y += knobOverhang;
    let x = 1;
    for (const token of row.split(' ')) {
      const [id = '', size = ''] = token.split(':');
      if (id.startsWith('@')) {
        x = Number(id.slice(1));
      } else if (id === 'knob') {
        for (const [turn, box] of knobBoxes(size.split(','), x, y - knobOverhang)) place(turn, box, 'knob');
        x += knobSize + gap;
      } else {
        const [width = keySize, height = keySize] = size ? size.split('x').map(Number) : [];
        place(id, { x, y, width, height }, 'key');
        x += width + gap;
      }
    }
    y += keySize + gap;
  }

  // One pixel stays free around the keys: the lighting picture draws them that much larger.
  const keys = Object.values(layout);
  return {
    width: Math.max(...keys.map((key) => key.x + key.width)) + 1,
    height: Math.max(...keys.map((key) => key.y + key.height)) + 1,
    layout,
  };
}
