import { CELL } from '../protocol';
import { type System, systems } from './fn_layers';
import type { KeyboardParts } from './keyboard_parts';
import { type ListName, listNames } from './magnetic';
import type { KeyboardScreen } from './screen';

type Cell = number[];

/** All that a keyboard holds. Cells, values and colours stand by position, 128 of them. */
export interface KeyboardState {
  /** The name of the key at each position, empty where there is none. */
  keyNames: string[];
  profile: number;
  settings: KeyboardParts['settings']['values'];
  /** By profile, then sub-layer: 0 is what the key does, 1 to 3 the actions of advanced keys. */
  layers: Cell[][][];
  fnLayers: Record<System, Cell[][]>;
  /** By profile. Travel values are the firmware's own units. */
  magnetic: (Record<ListName, number[]> & { triggers: number[][] })[];
  reportsTravel: boolean;
  calibrating: string | null;
  /** The buffers of the macros that are not empty, by slot. */
  macros: Record<number, number[]>;
  /** Effect, speed, brightness, variant with colour code, red, green, blue. */
  mainLight: number[];
  sideLight: number[];
  /** Red, green and blue of each position. */
  lightPictures: Cell[][];
  /** Without the frames that never came whole. */
  lightAnimation: { frame: number; delay: number; colours: Cell[] }[];
  screen: ReturnType<KeyboardScreen['state']>;
}

/** What a keyboard holds for one key. */
export interface KeyState {
  position: number;
  /** By sub-layer. */
  cells: Cell[];
  /** By Fn layer. */
  fnCells: Record<System, Cell[]>;
  magnetic: Record<ListName, number> & { triggers: number[] };
  /** By light picture. */
  colours: number[][];
}

export function keyboardState(firmware: KeyboardParts): KeyboardState {
  const { board, settings, keys, fnKeys, macros, magnetic, lights, lightPictures, screen } = firmware;
  const { names } = board.factoryKeys;
  return {
    keyNames: [...names],
    profile: board.profile,
    settings: settings.values,
    layers: keys.layers.map((profile) => profile.map(cells)),
    fnLayers: bySystem((system) => fnKeys.layers[system].map(cells)),
    magnetic: keys.layers.map((_, profile) => ({
      ...byList((name) => magnetic.values(name, profile)),
      triggers: names.map((_, position) => magnetic.triggersOf(position, profile)),
    })),
    reportsTravel: magnetic.reporting,
    calibrating: magnetic.calibrating ?? null,
    macros: macros.filled,
    mainLight: lights.main,
    sideLight: lights.side,
    lightPictures: lightPictures.pictures.map(colours),
    lightAnimation: lightPictures.animation.flatMap((frame, number) =>
      frame ? [{ frame: number, delay: frame.delay, colours: colours(frame.colours) }] : [],
    ),
    screen: screen.state(),
  };
}

export function keyState(firmware: KeyboardParts, position: number): KeyState {
  const { board, keys, fnKeys, magnetic, lightPictures } = firmware;
  const { profile } = board;
  return {
    position,
    cells: keys.layers[profile]!.map((layer) => cells(layer)[position]!),
    fnCells: bySystem((system) => fnKeys.layers[system].map((layer) => cells(layer)[position]!)),
    magnetic: {
      ...byList((name) => magnetic.values(name, profile)[position]!),
      triggers: magnetic.triggersOf(position, profile),
    },
    colours: lightPictures.pictures.map((picture) => colours(picture)[position]!),
  };
}

function bySystem<Value>(value: (system: System) => Value): Record<System, Value> {
  return Object.fromEntries(systems.map((system) => [system, value(system)])) as Record<System, Value>;
}

function byList<Value>(value: (name: ListName) => Value): Record<ListName, Value> {
  return Object.fromEntries(listNames.map((name) => [name, value(name)])) as Record<ListName, Value>;
}

function cells(layer: Uint8Array): Cell[] {
  return split(layer, CELL);
}

function colours(picture: Uint8Array): number[][] {
  return split(picture, 3);
}

function split(bytes: Uint8Array, size: number): number[][] {
  return Array.from({ length: bytes.length / size }, (_, at) => [
    ...bytes.subarray(at * size, (at + 1) * size),
  ]);
}
