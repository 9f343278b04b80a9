import type { BoardData } from '../../../devices/models/board';
import { Refusal } from '../firmware';
import { type Command, demand } from '../protocol';
import type { Board } from './board';
import type { KeyboardParts } from './keyboard_parts';

const version = (command: number, number: number) => [command, number % 256, Math.floor(number / 256)];

/** Units a millimetre, by the number under which boards tell them. */
const precisions = [100, 200, 1000];
const TOLD_PRECISION = 200;

/** Commands that a chip variant has beside or in place of its family's, by the protocol or a trait of the board. */
const variants: Record<string, (parts: KeyboardParts) => Record<number, Command>> = {
  CommonKbPan1086: ({ board }) => ({
    128: () => {
      throw new Refusal('there is no command 128');
    },
    197: () => version(197, board.radioVersion),
  }),
  CommonKbPrecision: () => ({ 230: () => [230, 0xaa, precisions.indexOf(TOLD_PRECISION)] }),
  /** Some of these boards are told in the first bytes; all of them answer in the third. */
  CommonKbVq6609: ({ settings }) => ({
    5: ([, first, , third]) => {
      settings.values.powerSave = first! | third!;
      return undefined;
    },
    133: () => [133, 0, 0, settings.values.powerSave],
  }),
  CommonKbYc500ReportRate: ({ board, settings }) => ({
    240: () => version(240, board.usbVersion),
    128: () => version(128, board.radioVersion),
    4: ([, , code]) => {
      demand(code! < 6, `there is no report rate ${code}`);
      settings.values.reportRate = code!;
      return undefined;
    },
    132: () => [132, 0, settings.values.reportRate],
  }),
};

export function variantCommands(
  { base, traits = [] }: BoardData,
  parts: KeyboardParts,
): Record<number, Command> {
  return Object.assign({}, ...[base, ...traits].map((name) => variants[name]?.(parts)));
}

export function toldPrecision({ base }: BoardData): Pick<Board, 'precision'> {
  return base === 'CommonKbPrecision' ? { precision: TOLD_PRECISION } : {};
}
