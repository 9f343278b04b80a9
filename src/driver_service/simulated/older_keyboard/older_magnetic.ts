import type { Board } from '../keyboard/board';
import { type ListForms, Magnetic } from '../keyboard/magnetic';
import { demand, type Subject, setWord } from '../protocol';

/** One byte a key, in tenths of a millimetre. The shortest travel is 0.1 mm and stands as 0; a dead zone counts down from 39. */
const forms: ListForms = {
  travel: { op: 0, bytes: 1, factory: 19 },
  liftTravel: { op: 1, bytes: 1, factory: 27 },
  firePressTravel: { op: 2, bytes: 1, factory: 1 },
  fireLiftTravel: { op: 3, bytes: 1, factory: 1 },
  dynamicTravel: { op: 4, bytes: 1, factory: 0 },
  holdTime: { op: 5, bytes: 1, factory: 0 },
  deadZone: { op: 6, bytes: 1, factory: 36, unused: 39 },
  mode: { op: 7, bytes: 1, factory: 0 },
  partner: { op: 9, bytes: 1, factory: 0 },
};
const LAST_LIST = 10;

/** What a switch measures at rest, and how much more at 1 mm. */
const AT_REST = 1000;
const PER_MILLIMETRE = 100;
const MEASURED_IN_A_PAGE = 32;

export function olderMagnetic(board: Board, profiles: number): Magnetic {
  return new Magnetic(board, forms, profiles);
}

/** The magnetic commands, with measured values in place of the calibration list. */
export class OlderMagneticCommands implements Subject {
  readonly #magnetic: Magnetic;
  readonly commands: Subject['commands'];

  constructor(magnetic: Magnetic) {
    this.#magnetic = magnetic;
    const page = (number: number, measure: (position: number) => number) => {
      demand(number < 4, `there is no page ${number}`);
      const reply = new Uint8Array(MEASURED_IN_A_PAGE * 2);
      for (let at = 0; at < MEASURED_IN_A_PAGE; at += 1)
        setWord(reply, at * 2, measure(number * MEASURED_IN_A_PAGE + at));
      return reply;
    };
    this.commands = {
      ...magnetic.commands,
      156: ([, number]) => page(number!, () => AT_REST),
      158: ([, number]) =>
        page(number!, (position) => AT_REST + Math.round(magnetic.deepest[position]! * PER_MILLIMETRE)),
      229: (report) => {
        demand(report[1]! <= LAST_LIST, `there is no magnetic list ${report[1]}`);
        return magnetic.commands[229](report);
      },
    };
  }

  reset(): void {
    this.#magnetic.reset();
  }
}
