import { type Command, CommandTable, joinCommands, type Subject } from '../protocol';
import type { Board } from './board';
import { FnLayers } from './fn_layers';
import { Identity } from './identity';
import { KeyLayers } from './key_layers';
import type { KeyboardParts } from './keyboard_parts';
import { LightPictures } from './light_pictures';
import { Lights } from './lights';
import { Macros } from './macros';
import { Magnetic } from './magnetic';
import { KeyboardScreen } from './screen';
import { Settings } from './settings';

/** The commands whose colour takes the usual place of the checksum. */
const CHECKSUM_BEHIND_COLOUR = [7, 8];

/** How the chip of a board differs from the others of its family. */
export interface ChipVariant {
  /** The colour code for all colours. */
  allColours?: number | undefined;
  variantCommands?: (parts: KeyboardParts) => Record<number, Command>;
}

/** The firmware of a magnetic keyboard: it keeps what it is told, and refuses what makes no sense. */
export class KeyboardFirmware implements KeyboardParts {
  readonly board: Board;
  readonly identity: Identity;
  readonly settings: Settings;
  readonly keys: KeyLayers;
  readonly fnKeys: FnLayers;
  readonly macros = new Macros();
  readonly magnetic: Magnetic;
  readonly lights: Lights;
  readonly lightPictures = new LightPictures();
  readonly screen: KeyboardScreen;

  readonly #subjects: Subject[];
  readonly #commands: CommandTable;

  constructor(board: Board, { allColours, variantCommands }: ChipVariant = {}) {
    this.board = board;
    this.lights = new Lights(allColours);
    this.identity = new Identity(board);
    this.settings = new Settings(board);
    this.keys = new KeyLayers(board);
    this.fnKeys = new FnLayers(board);
    this.magnetic = new Magnetic(board);
    this.screen = new KeyboardScreen(board);
    this.#subjects = [
      this.identity,
      this.settings,
      this.keys,
      this.fnKeys,
      this.macros,
      this.magnetic,
      this.lights,
      this.lightPictures,
      this.screen,
    ];
    const own: Subject['commands'] = {
      1: () => {
        this.reset();
        return undefined;
      },
    };
    const ofFamily = joinCommands(own, ...this.#subjects.map((subject) => subject.commands));
    this.#commands = new CommandTable({ ...ofFamily, ...variantCommands?.(this) }, CHECKSUM_BEHIND_COLOUR);
  }

  receive(report: Uint8Array): void {
    this.#commands.receive(report);
  }

  answer(): Uint8Array {
    return this.#commands.answer();
  }

  reset(): void {
    for (const subject of this.#subjects) subject.reset();
  }
}
