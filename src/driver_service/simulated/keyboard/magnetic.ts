import { Batch, dataOf, demand, PagedWrite, POSITIONS, pageOf, type Subject, setWord } from '../protocol';
import { type Board, mainVersion, PROFILES } from './board';

const MODES = 7;
const TRIGGERS = 8;
const TRIGGER_TABLE = 10;
const CALIBRATION = 254;

/** Added to a key's mode while its rapid trigger is on. */
const RAPID_TRIGGER = 128;
/** Plain key, dynamic keystroke, hold or tap, toggle on hold, toggle on tap, pair of keys. */
const KNOWN_MODES = [0, 2, 3, 4, 5, 7];

/** The lists that hold one value for each position, by the number that the commands give them. */
const lists = {
  travel: { op: 0, bytes: 2, factory: 2 },
  liftTravel: { op: 1, bytes: 2, factory: 2.8 },
  firePressTravel: { op: 2, bytes: 2, factory: 0.2 },
  fireLiftTravel: { op: 3, bytes: 2, factory: 0.2 },
  dynamicTravel: { op: 4, bytes: 2, factory: 0 },
  holdTime: { op: 5, bytes: 1, factory: 0 },
  deadZone: { op: 6, bytes: 2, factory: 0.3 },
  mode: { op: MODES, bytes: 1, factory: 0 },
  partner: { op: 9, bytes: 1, factory: 0 },
  topDeadZone: { op: 251, bytes: 1, factory: 0.3 },
  switchType: { op: 252, bytes: 1, factory: 0 },
} as const;
export type ListName = keyof typeof lists;
export const listNames = Object.keys(lists) as ListName[];

interface ProfileLists {
  values: Map<number, Uint8Array>;
  /** Four trigger bytes a key, kept stage after stage: all first stages, all second stages, and so on. */
  triggers: Uint8Array;
}

/** How far each key is pressed, and what follows from it. */
export class Magnetic implements Subject {
  readonly #board: Board;
  profiles: ProfileLists[] = [];
  readonly #wordPages = new PagedWrite(POSITIONS * 2);
  readonly #bytePages = new PagedWrite(POSITIONS);
  readonly #batch = new Batch();

  /** Millimetres, by position. */
  readonly #pressed = new Float64Array(POSITIONS);
  readonly #deepest = new Float64Array(POSITIONS);
  reporting = false;
  calibrating: 'released keys' | 'pressed keys' | undefined;

  readonly commands = {
    27: ([, on]: Uint8Array) => {
      this.reporting = on === 1;
      return undefined;
    },
    28: ([, on]: Uint8Array) => this.#calibrate(on === 1 ? 'released keys' : undefined),
    30: ([, on]: Uint8Array) => this.#calibrate(on === 1 ? 'pressed keys' : undefined),
    101: (report: Uint8Array) => this.#write(report),
    229: ([, op, form, page]: Uint8Array) => {
      demand(form === 1, 'magnetic values are read by whole lists');
      return pageOf(this.#list(op!), page!);
    },
  };

  constructor(board: Board) {
    this.#board = board;
    this.reset();
  }

  reset(): void {
    this.#batch.clear();
    this.profiles = Array.from({ length: PROFILES }, () => ({
      values: new Map(listNames.map((name) => [lists[name].op, this.#factoryList(name)])),
      triggers: new Uint8Array(POSITIONS * 4),
    }));
  }

  /** The raw values of one list, by position. */
  values(name: ListName, profile: number): number[] {
    const { op, bytes } = lists[name];
    const list = this.profiles[profile]!.values.get(op)!;
    return Array.from({ length: POSITIONS }, (_, position) =>
      bytes === 1 ? list[position]! : list[position * 2]! + 256 * list[position * 2 + 1]!,
    );
  }

  triggersOf(position: number, profile: number): number[] {
    const { triggers } = this.profiles[profile]!;
    return [0, 1, 2, 3].map((stage) => triggers[stage * POSITIONS + position]!);
  }

  /** Moves a key to a depth on its way up or down; the computer follows it while it asked to. */
  press(position: number, millimetres: number): void {
    const from = this.#pressed[position]!;
    this.#pressed[position] = millimetres;
    this.#deepest[position] = Math.max(this.#deepest[position]!, millimetres);
    if (!this.reporting) return;
    const steps = 4;
    for (let step = 1; step <= steps; step += 1) {
      const travel = this.#raw(from + ((millimetres - from) * step) / steps);
      this.#board.notify(27, travel % 256, Math.floor(travel / 256));
    }
  }

  /** Units that the firmware counts a millimetre in. */
  get #unitsPerMillimetre(): number {
    const version = mainVersion(this.#board);
    if (version >= 0x500) return 200;
    return version >= 0x300 ? 100 : 10;
  }

  #raw(millimetres: number): number {
    return Math.round(millimetres * this.#unitsPerMillimetre);
  }

  #factoryList(name: ListName): Uint8Array {
    const { bytes, factory } = lists[name];
    const list = new Uint8Array(POSITIONS * bytes);
    this.#board.factoryKeys.names.forEach((name, position) => {
      if (!name) return;
      if (bytes === 1) list[position] = this.#raw(factory);
      else setWord(list, position * 2, this.#raw(factory));
    });
    return list;
  }

  #calibrate(phase: typeof this.calibrating): undefined {
    this.calibrating = phase;
    this.#deepest.fill(0);
  }

  #list(op: number): Uint8Array {
    if (op === CALIBRATION) return this.#calibrationList();
    const profile = this.profiles[this.#board.profile]!;
    if (op === TRIGGER_TABLE) return profile.triggers;
    return this.#known(op, profile);
  }

  #known(op: number, profile: ProfileLists): Uint8Array {
    const list = profile.values.get(op);
    demand(list !== undefined, `there is no magnetic list ${op}`);
    return list;
  }

  /** During calibration how deep each key has been, at other times how deep it is. */
  #calibrationList(): Uint8Array {
    const list = new Uint8Array(POSITIONS * 2);
    const depths = this.calibrating === 'pressed keys' ? this.#deepest : this.#pressed;
    depths.forEach((depth, position) => {
      setWord(list, position * 2, this.#raw(depth));
    });
    return list;
  }

  /** Names no profile: the one in use is meant. */
  #write(report: Uint8Array): undefined {
    const [, op, form, place, last] = report;
    const profile = this.profiles[this.#board.profile]!;
    demand(form === 0 || form === 1, `there is no form ${form} of magnetic values`);
    if (form === 1) this.#writeList(this.#known(op!, profile), op!, place!, last!, report);
    else if (op === TRIGGERS) this.#writeTriggers(profile.triggers, place!, last!, report);
    else this.#writeKey(this.#known(op!, profile), op!, place!, last!, report);
  }

  #writeList(list: Uint8Array, op: number, page: number, last: number, report: Uint8Array): void {
    const pages = list.length === POSITIONS ? this.#bytePages : this.#wordPages;
    demand(last === 0 || pages.isFinal(page), `page ${page} of list ${op} carries the last flag`);
    const values = pages.take(`${this.#board.profile}/${op}`, page, report);
    if (!values) return;
    if (op === MODES) values.forEach(demandMode);
    this.#batch.add(() => list.set(values), last);
  }

  #writeKey(list: Uint8Array, op: number, position: number, last: number, report: Uint8Array): void {
    demand(position < POSITIONS, `there is no position ${position}`);
    const size = list.length / POSITIONS;
    const value = dataOf(report, size);
    if (op === MODES) demandMode(value[0]!);
    this.#batch.add(() => list.set(value, position * size), last);
  }

  #writeTriggers(triggers: Uint8Array, position: number, last: number, report: Uint8Array): void {
    demand(position < POSITIONS, `there is no position ${position}`);
    const stages = dataOf(report, 4);
    this.#batch.add(() => {
      stages.forEach((trigger, stage) => {
        triggers[stage * POSITIONS + position] = trigger;
      });
    }, last);
  }
}

function demandMode(mode: number): void {
  demand(KNOWN_MODES.includes(mode % RAPID_TRIGGER), `there is no key mode ${mode}`);
}
