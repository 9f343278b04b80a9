type Lists = Record<string, unknown[]>;

interface Held {
  keyNames?: string[];
  /** By slot. */
  macros?: Record<number, number[]>;
  /** By profile. */
  magnetic?: Lists[];
}

/**
 * All that a device holds: macros by what they play and not by their slots, pairs that are remaps by their keys and not
 * by their numbers, and magnetic values as long as the mode of their key uses them.
 */
export function comparableMemory({ keyNames: _, macros = {}, magnetic = [], ...held }: Held): object {
  const withMacros = (value: unknown): unknown => {
    if (isCell(value) && value[0] === 9) return ['macro', value[1], macros[value[2]!]?.join(' ')];
    if (Array.isArray(value)) return value.map(withMacros);
    if (typeof value !== 'object' || value === null) return value;
    return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, withMacros(part)]));
  };
  const { layers, ...others } = withMacros(held) as { layers?: unknown[][][] };
  return {
    ...others,
    ...(layers && { layers: layers.map((subLayers) => subLayers.map(withPairs)) }),
    magnetic: magnetic.map(inUse),
  };
}

const isCell = (value: unknown): value is number[] =>
  Array.isArray(value) && value.length === 4 && value.every((byte) => typeof byte === 'number');

const pairTypes = [22, 23];

/** Boards without magnetic switches keep a pair as two cells with one number. */
function withPairs(layer: unknown[]): unknown[] {
  return layer.map((cell) => {
    if (!isCell(cell) || !pairTypes.includes(cell[0]!)) return cell;
    const pair = layer.filter((other) => isCell(other) && other[0] === cell[0] && other[1] === cell[1]);
    return ['pair', cell[0], ...pair.map((half) => (half as number[])[2])];
  });
}

/** Dynamic keystroke, hold or tap, both toggles. */
const advancedModes = [2, 3, 4, 5];
const pairMode = 7;
const rapidTrigger = 128;

/** The modes that have no use for a value. */
const idleIn: Record<string, number[]> = {
  travel: advancedModes,
  liftTravel: advancedModes,
  deadZone: advancedModes,
  topDeadZone: advancedModes,
  dynamicTravel: [0, 3, 4, 5, pairMode],
  triggers: [0, 3, 4, 5, pairMode],
  holdTime: [0, 2, 4, 5, pairMode],
  partner: [0, ...advancedModes],
};

function inUse(lists: Lists): Lists {
  const isIdle = (name: string, position: number) => {
    const mode = Number(lists['mode']?.[position]);
    return name.startsWith('fire') ? mode < rapidTrigger : idleIn[name]?.includes(mode % rapidTrigger);
  };
  return Object.fromEntries(
    Object.entries(lists).map(([name, values]) => [
      name,
      values.map((value, position) => (isIdle(name, position) ? 'idle' : value)),
    ]),
  );
}
