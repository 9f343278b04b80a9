/*
 * Assembles an older keyboard from its parts and joins their commands into one table. A report
 * goes to that table, which finds the command, and the command changes the part that owns the
 * memory; `answer` then fetches the reply from the same table. A reset runs through the same list
 * of subjects that supplied the commands.
 */
import type { Board } from '../keyboard/board';
import { Identity } from '../keyboard/identity';
import type { ChipVariant } from '../keyboard/keyboard_firmware';
import type { KeyboardParts } from '../keyboard/keyboard_parts';
import { Lights } from '../keyboard/lights';
import { Macros } from '../keyboard/macros';
import { KeyboardScreen } from '../keyboard/screen';
import { CommandTable, joinCommands, type Subject } from '../protocol';
import { OlderFnLayers, OlderKeyLayers } from './older_key_layers';
import { OlderLightPictures } from './older_light_pictures';
import { OlderMagneticCommands, olderMagnetic } from './older_magnetic';
import { OlderSettings } from './older_settings';

export interface OlderBoard extends Board {
  readonly profiles: number;
  readonly isMagnetic: boolean;
}

/** The firmware of the older chips, plain and magnetic: other numbers for the commands, and other pages. */
export class OlderKeyboardFirmware implements KeyboardParts {
  readonly board: OlderBoard;
  readonly settings = new OlderSettings();
  readonly keys: OlderKeyLayers;
  readonly fnKeys: OlderFnLayers;
  readonly macros = new Macros(22);
  readonly magnetic;
  readonly lights = new Lights();
  readonly lightPictures = new OlderLightPictures();
  readonly screen: KeyboardScreen;
  readonly #subjects: Subject[];
  readonly #commands: CommandTable;

  constructor(board: OlderBoard, { variantCommands }: ChipVariant = {}) {
    this.board = board;
    this.keys = new OlderKeyLayers(board, board.profiles, board.isMagnetic);
    this.fnKeys = new OlderFnLayers(board);
    // Built for plain boards too, but there it gets no commands and stays out of the list of
    // subjects.
    this.magnetic = olderMagnetic(board, board.profiles);
    this.screen = new KeyboardScreen(board);
    const { settings, keys, fnKeys, macros, magnetic, lights, lightPictures, screen } = this;
    const magneticSubjects = board.isMagnetic ? [new OlderMagneticCommands(magnetic)] : [];
    this.#subjects = [settings, keys, fnKeys, macros, ...magneticSubjects, lights, lightPictures, screen];
    // Commands that concern the whole board and belong to no single part.
    const own: Subject['commands'] = {
      2: () => {
        this.reset();
        return undefined;
      },
      143: new Identity(board).commands[143],
      // Low byte first: 0x202 is told as 2, 2.
      128: () => [128, board.usbVersion % 256, Math.floor(board.usbVersion / 256)],
      /** The light and the screen have no firmware of their own. */
      173: () => [173],
      174: () => [174],
    };
    const ofFamily = joinCommands(own, ...this.#subjects.map((subject) => subject.commands));
    // The variant comes last, so its commands replace those of the family with the same number. It
    // receives this firmware with all parts already built.
    this.#commands = new CommandTable({ ...ofFamily, ...variantCommands?.(this) }, [7, 8]);
  }

  receive(report: Uint8Array): void {
    this.#commands.receive(report);
  }

  answer(): Uint8Array {
    return this.#commands.answer();
  }

  reset(): void {
    // Resetting the keys also sets the current profile of the board to 0.
    for (const subject of this.#subjects) subject.reset();
  }
}
