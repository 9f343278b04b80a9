import { checksum, REPORT_SIZE } from '../../checksum';
import type { Board } from './board';
import { FnLayers } from './fn_layers';
import { Identity } from './identity';
import { KeyLayers } from './key_layers';
import { LightPictures } from './light_pictures';
import { Lights } from './lights';
import { Macros } from './macros';
import { Magnetic } from './magnetic';
import { type Command, demand, type Subject } from './protocol';
import { Screen } from './screen';
import { Settings } from './settings';

/** The commands whose colour takes the usual place of the checksum. */
const CHECKSUM_BEHIND_COLOUR = [7, 8];

/** The firmware of a magnetic keyboard: it keeps what it is told, and refuses what makes no sense. */
export class KeyboardFirmware {
  readonly board: Board;
  readonly identity: Identity;
  readonly settings: Settings;
  readonly keys: KeyLayers;
  readonly fnKeys: FnLayers;
  readonly macros = new Macros();
  readonly magnetic: Magnetic;
  readonly lights = new Lights();
  readonly lightPictures = new LightPictures();
  readonly screen: Screen;

  readonly #subjects: Subject[];
  readonly #commands: Record<number, Command>;
  /** Commands and answers share this one buffer, so a late read finds whatever came last. */
  #buffer = new Uint8Array(REPORT_SIZE);

  constructor(board: Board) {
    this.board = board;
    this.identity = new Identity(board);
    this.settings = new Settings(board);
    this.keys = new KeyLayers(board);
    this.fnKeys = new FnLayers(board);
    this.magnetic = new Magnetic(board);
    this.screen = new Screen(board);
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
    this.#commands = Object.assign(
      { 1: () => this.reset() },
      ...this.#subjects.map((subject) => subject.commands),
    );
  }

  receive(report: Uint8Array): void {
    const id = report[0]!;
    const slot = CHECKSUM_BEHIND_COLOUR.includes(id) ? 8 : 7;
    demand(report[slot] === checksum(report, slot), `the checksum of command ${id} is wrong`);
    const command = this.#commands[id];
    demand(command !== undefined, `there is no command ${id}`);
    const reply = command(report) ?? report;
    this.#buffer = new Uint8Array(REPORT_SIZE);
    this.#buffer.set(reply);
  }

  answer(): Uint8Array {
    return this.#buffer.slice();
  }

  reset(): void {
    for (const subject of this.#subjects) subject.reset();
  }
}
