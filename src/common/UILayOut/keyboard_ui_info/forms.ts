import { keyboardUiInfo } from './expand';
import {
  escapeNumberRow,
  homeRow,
  isoHomeRow,
  isoQRow,
  isoShiftKeys,
  numberRow,
  numLockRow,
  numpad0Row,
  numpad1Row,
  numpad4Row,
  numpad7Row,
  qRow,
  shiftKeys,
} from './rows';
import type { KeyboardUiInfo } from './types';

/** What a board has beside its letters, digits, function keys and arrows. */
interface BoardForm {
  /** Keys right of F12. */
  top?: string;
  /** Ids of the knob: left turn, press, right turn. */
  knob?: string;
  /** Keys left of the space bar, where they are not the usual three. */
  leftModifiers?: string;
  /** Keys right of the space bar. */
  modifiers?: string;
  /** With the tall Enter and a key left of Z. */
  iso?: boolean;
  numpad?: boolean;
}

interface CompactForm extends BoardForm {
  /** The column beside the block, from the number row down; "-" leaves a place free. */
  column?: string;
  /** A second column beyond it. */
  outerColumn?: string;
  /** False: there is no function row. "without Escape": Escape stands in the number row all the same. */
  functionKeys?: boolean | 'without Escape';
}

interface WideForm extends BoardForm {
  /** The keys below those right of F12, row by row. */
  navigation: string[];
  /** A key that adjoins F12. */
  behindF12?: string;
  /** Keys behind those right of F12, above the number pad where there is one. */
  farTop?: string;
}

const pitch = 46;
const knobPitch = 58;
const blockEnd = 685;
/** Where a function row without gaps ends. */
const shortestFunctionRow = 593;

const words = (text = '') => text.split(' ').filter(Boolean);
const row = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(' ');
const knobToken = ({ knob }: BoardForm) => knob && `knob:${knob}`;

/** The function row with its groups spread so that it ends at `end`. */
function functionRowUntil(end: number): string {
  const spare = end - shortestFunctionRow;
  const at = (keys: number, gaps: number) => `@${1 + keys * pitch + Math.ceil((spare * gaps) / 3)}`;
  return `Escape ${at(1, 1)} F1 F2 F3 F4 ${at(5, 2)} F5 F6 F7 F8 ${at(9, 3)} F9 F10 F11 F12`;
}

/** The row with its last key, which has a width of its own, made wider. */
function widen(keys: string, by: number): string {
  return keys.replace(/:(\d+)(x\d+)?$/, (_size, width, height = '') => `:${Number(width) + by}${height}`);
}

/** The bottom row up to `end`, its modifiers in equal widths. */
function spaceRowUntil(end: number, modifiers: string, leftModifiers?: string): string {
  const left = leftModifiers ?? 'ControlLeft:52 MetaLeft:52 AltLeft:51';
  const space = leftModifiers ? 1 + words(leftModifiers).length * pitch : 174;
  const keys = words(modifiers);
  // A few modifiers share the usual room; more of them take theirs from the space bar.
  const start = Math.min(461, end + 6 - keys.length * pitch);
  const edge = (index: number) => start + Math.round(((end + 6 - start) * index) / keys.length);
  const sized = keys.map((key, index) => `${key}:${edge(index + 1) - edge(index) - 6}`);
  return row(left, `Space:${start - 6 - space}`, ...sized);
}

/** Boards whose arrows, number pad and column of further keys adjoin the block. */
export function compactBoard(form: CompactForm): KeyboardUiInfo {
  const { modifiers = 'AltRight Fn ControlRight', iso, numpad, functionKeys = true } = form;
  const columns = numpad ? 4 : 1;
  const topWidth = words(form.top).length * pitch + (form.knob ? knobPitch : 0);
  // A crowded top row pushes the column out, and the rows grow with it.
  const side = functionKeys
    ? Math.max(blockEnd + 6, shortestFunctionRow + 6 + topWidth - columns * pitch)
    : blockEnd + 6;

  const inner = words(form.column);
  const outer = words(form.outerColumn);
  const block = (keys: string) => widen(keys, side - blockEnd - 6);
  // It is wider than the keys below it, and ends where they do.
  const isKnobInColumn = !functionKeys && form.knob && inner[0] === '-';
  const beside = (index: number) =>
    row(
      inner[index] !== '-' && inner[index] && `@${side} ${inner[index]}`,
      outer[index] !== '-' && outer[index] && `@${side + pitch} ${outer[index]}`,
    );

  const rows = [
    row(
      isKnobInColumn
        ? widen(escapeNumberRow, pitch - knobPitch)
        : block(functionKeys === true ? numberRow : escapeNumberRow),
      beside(0),
      numpad && numLockRow,
      !functionKeys && knobToken(form),
    ),
    row(block(iso ? isoQRow : qRow), beside(1), numpad && numpad7Row),
    row(iso ? isoHomeRow : block(homeRow), `@${side}`, beside(2), numpad && numpad4Row),
    row(
      row(iso ? isoShiftKeys : shiftKeys, `ShiftRight:${side - 612} ArrowUp`),
      beside(3),
      numpad && numpad1Row,
    ),
    row(
      spaceRowUntil(side - 2 * pitch - 6, modifiers, form.leftModifiers),
      'ArrowLeft ArrowDown ArrowRight',
      numpad && 'Numpad0 NumpadDecimal',
    ),
  ];
  if (!functionKeys) return keyboardUiInfo(isKnobInColumn ? [rows[0]!, 3, ...rows.slice(1)] : rows);

  const functionRow = functionRowUntil(side + columns * pitch - 6 - topWidth);
  return keyboardUiInfo([
    row(functionKeys === true ? functionRow : functionRow.replace('Escape ', ''), form.top, knobToken(form)),
    9,
    ...rows,
  ]);
}

/** Boards whose arrows and number pad stand apart from the block. */
export function wideBoard(form: WideForm): KeyboardUiInfo {
  const {
    top,
    behindF12,
    navigation,
    modifiers = 'AltRight Fn ContextMenu ControlRight',
    iso,
    numpad,
  } = form;
  const columns = Math.max(...[top, ...navigation].map((keys) => words(keys).length));
  const side = blockEnd + 22;
  const far = side + columns * pitch + 16;
  const topKeys = words(top).length;
  const knobLeft = topKeys === columns || numpad ? far : side + topKeys * pitch;
  // Beside two columns the arrows reach into the block.
  const arrows = columns > 2 ? side : side - pitch;
  const beside = (index: number, pad: string) =>
    row(navigation[index] && `@${side} ${navigation[index]}`, numpad && `@${far} ${pad}`);
  return keyboardUiInfo([
    row(
      functionRowUntil(blockEnd - (behindF12 ? pitch : 0)),
      behindF12,
      `@${side}`,
      top,
      `@${knobLeft}`,
      form.farTop,
      knobToken(form),
    ),
    9,
    row(numberRow, beside(0, numLockRow)),
    row(iso ? isoQRow : qRow, beside(1, numpad7Row)),
    row(iso ? isoHomeRow : homeRow, beside(2, numpad4Row)),
    row(iso ? isoShiftKeys : shiftKeys, `ShiftRight:125 @${arrows + pitch} ArrowUp`, beside(3, numpad1Row)),
    row(
      spaceRowUntil(columns > 2 ? blockEnd : arrows - 6, modifiers, form.leftModifiers),
      `@${arrows} ArrowLeft ArrowDown ArrowRight`,
      numpad && `@${far} ${numpad0Row}`,
    ),
  ]);
}
