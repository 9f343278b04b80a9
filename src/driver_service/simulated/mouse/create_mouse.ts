/*
 * Makes a simulated mouse from its housing: the catalogue names the model, and the model's
 * protocol decides which of two builders makes the parts. The returned firmware passes reports to
 * a command table, and own buttons, wear and drawing to helpers that work on the same parts. State
 * gives a readable view of them, while memory hands over their raw byte arrays and later puts such
 * arrays back.
 */
import { getSupportDevById } from '../../../catalogue';
import { mouseModels } from '../../../devices/models/mice';
import type { Firmware, Housing } from '../firmware';
import { CELL, CommandTable } from '../protocol';
import { createCh585Mouse } from './ch585_mouse';
import type { DpiLevel } from './dpi_levels';
import { drawMouse } from './draw_mouse';
import type { MouseBoard, MouseParts } from './mouse_parts';
import { changeByOwnButtons, type OwnButtonChange } from './own_buttons';
import { createPan1080Mouse } from './pan1080_mouse';
import { wearMouse } from './wear_mouse';

const USUAL_VERSION = 0x100;

/** All that a mouse holds. */
export interface MouseState {
  /** The small settings, by the firmware's own names and numbers. */
  settings: Record<string, number> & Record<'profile' | 'reportRate', number>;
  light: MouseParts['light'];
  /** By profile, 16 cells each. */
  buttons: number[][][];
  /** By profile. */
  dpi: { current: number; levels: DpiLevel[] }[];
  /** The macros that are not empty, by slot. */
  macros: Record<number, number[]>;
  /** Delay and two offsets of each step, by table. */
  guns: Record<number, number[][]>;
}

export function createMouse(housing: Housing): Firmware {
  // A model that the catalogue lacks gets an empty row, so the name lookup below finds no protocol
  // and the second builder is used.
  const row: MouseBoard['row'] = getSupportDevById(housing.modelId) ?? {};
  // A version of 0 counts as none, because of the || operator, and becomes 0x100.
  const usbVersion = housing.usbVersion || USUAL_VERSION;
  const board: MouseBoard = { ...housing, usbVersion, row, wasResetByCafe: false };
  const [protocol] = mouseModels[row.name ?? ''] ?? [];
  const mouse =
    protocol === 'CommonMSCH585'
      ? createCh585Mouse(board)
      : createPan1080Mouse(board, protocol === 'CommonMs8KPan1080');
  const { options, buttons, dpi, macros, guns } = mouse;
  const commands = new CommandTable(mouse.commands);

  return {
    receive: (report) => commands.receive(report),
    answer: () => commands.answer(),
    ownKeys: (change) => changeByOwnButtons(mouse, board, change as OwnButtonChange),
    wear: () => wearMouse(mouse, board),
    draw: (draw) => drawMouse(mouse, board, draw),
    state: (): MouseState => ({
      settings: options.values(),
      light: mouse.light,
      buttons: buttons.cells.map(cells),
      dpi: dpi.state(),
      macros: macros.filled,
      guns: guns.state(),
    }),
    memory: {
      format: 1,
      // These are the live arrays, not copies, so they must be serialized before the mouse changes
      // again. Unpacking compares the format number, so a new shape of this object needs a new
      // number.
      save: () => ({
        options: options.bytes,
        buttons: buttons.cells,
        dpi: dpi.profiles,
        macros: macros.slots,
        guns: guns.tables,
      }),
      load(saved) {
        // The cast checks nothing at run time: the names and shapes must be those that save
        // returns.
        const held = saved as Record<'buttons' | 'dpi' | 'macros' | 'guns', Uint8Array[]> & {
          options: Uint8Array;
        };
        // Replaces the arrays instead of filling them, so code that kept a reference to an old one
        // would no longer see the mouse's memory.
        options.bytes = held.options;
        buttons.cells = held.buttons;
        dpi.profiles = held.dpi;
        macros.slots = held.macros;
        guns.tables = held.guns;
      },
    },
  };
}

function cells(bytes: Uint8Array): number[][] {
  // Cuts the bytes into plain arrays of one cell each; the cell at 2 covers bytes 2 * CELL up to 3
  // * CELL. The copies keep the state apart from later changes.
  return Array.from({ length: bytes.length / CELL }, (_, at) => [
    ...bytes.subarray(at * CELL, (at + 1) * CELL),
  ]);
}
