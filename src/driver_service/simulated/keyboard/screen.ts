import { type Command, word } from '../protocol';
import { panelOf, Screen } from '../screen/screen';
import type { Board } from './board';

const ERASE_TIME = 300;

/** The display of a keyboard, which also knows languages and shows the computer's figures. */
export class KeyboardScreen extends Screen {
  readonly #board: Pick<Board, 'notify'>;
  figures: number[] = [];
  language = 0;

  constructor(board: Pick<Board, 'modelId' | 'notify'>) {
    super(panelOf(board.modelId, 'down'));
    this.#board = board;
  }

  override get commands(): Record<number, Command> {
    const commands = super.commands;
    return {
      ...commands,
      34: (report) => {
        const sizes = [8, 10, 12, 14].map((at) => word(report, at));
        this.figures = [...sizes, report[16]!, report[17]!, word(report, 18), word(report, 20)];
        return undefined;
      },
      39: ([, language]) => {
        this.language = language!;
        return undefined;
      },
      172: (report) => {
        // The answer says that the erase has begun, the notification that it has ended.
        setTimeout(() => this.#board.notify(44, 0, 0), ERASE_TIME).unref();
        return commands[172]!(report);
      },
    };
  }

  override reset(): void {
    super.reset();
    this.language = 0;
  }

  override state() {
    return { ...super.state(), figures: this.figures, language: this.language };
  }
}
