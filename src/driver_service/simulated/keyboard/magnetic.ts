import { getSupportDevById } from '../../../catalogue';
import { Batch, dataOf, demand, PagedWrite, POSITIONS, pageOf, type Subject, setWord } from '../protocol';
import { type Board, PROFILES, unitsPerMillimetre } from './board';

const MODES = 7;
const TRIGGERS = 8;
const TRIGGER_TABLE = 10;
const CALIBRATION = 254;

/** Added to a key's mode while its rapid trigger is on. */
const RAPID_TRIGGER = 128;
/**
 * Plain key, dynamic keystroke, hold or tap, toggle on hold, toggle on tap, one that only other programs know, pair of
 * keys.
 */
const KNOWN_MODES = [0, 2, 3, 4, 5, 6, 7];

/** Lists with one value for each position. */
export const listNames = [
  'travel',
  'liftTravel',
  'firePressTravel',
  'fireLiftTravel',
  'dynamicTravel',
  'holdTime',
  'deadZone',
  'mode',
  'partner',
  'topDeadZone',
  'switchType',
] as const;
export type ListName = (typeof listNames)[number];

export interface ListForm {
  /** The number that the commands give the list. */
  op: number;
  /** Bytes of one value. */
  bytes: 1 | 2;
  /** The value of every key when the keyboard leaves the factory. */
  factory: number;
  /** The value of positions without a key, 0 without it. */
  unused?: number;
}
export type ListForms = Partial<Record<ListName, ListForm>>;

function usualForms(board: Board): ListForms {
  const millimetres = (travel: number) => Math.round(travel * unitsPerMillimetre(board));
  const { travel } = getSupportDevById(board.modelId)?.other?.travelSetting ?? {};
  return {
    travel: { op: 0, bytes: 2, factory: millimetres(travel?.downDefault || 2) },
    liftTravel: { op: 1, bytes: 2, factory: millimetres(travel?.default || 2.8) },
    firePressTravel: { op: 2, bytes: 2, factory: millimetres(0.2) },
    fireLiftTravel: { op: 3, bytes: 2, factory: millimetres(0.2) },
    dynamicTravel: { op: 4, bytes: 2, factory: 0 },
    holdTime: { op: 5, bytes: 1, factory: 0 },
    deadZone: { op: 6, bytes: 2, factory: millimetres(0.3) },
    mode: { op: MODES, bytes: 1, factory: 0 },
    partner: { op: 9, bytes: 1, factory: 0 },
    topDeadZone: { op: 251, bytes: 1, factory: millimetres(0.3) },
    switchType: { op: 252, bytes: 1, factory: 0 },
  };
}

interface ProfileLists {
  values: Map<number, Uint8Array>;
  /** Four trigger bytes a key, kept stage after stage: all first stages, all second stages, and so on. */
  triggers: Uint8Array;
}

/** How far each key is pressed, and what follows from it. */
export class Magnetic implements Subject {
  readonly #board: Board;
  readonly #forms: ListForms;
  readonly #profileCount: number;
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

  constructor(board: Board, forms = usualForms(board), profileCount = PROFILES) {
    this.#board = board;
    this.#forms = forms;
    this.#profileCount = profileCount;
    this.reset();
  }

  reset(): void {
    this.#batch.clear();
    this.profiles = Array.from({ length: this.#profileCount }, () => ({
      values: new Map(Object.values(this.#forms).map((form) => [form.op, this.#factoryList(form)])),
      triggers: new Uint8Array(POSITIONS * 4),
    }));
  }

  /** The raw values of one list, by position; none when the keyboard has no such list. */
  values(name: ListName, profile: number): number[] {
    const form = this.#forms[name];
    if (!form) return [];
    const { op, bytes } = form;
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

  /** How deep each key has been since the calibration began, in millimetres. */
  get deepest(): ArrayLike<number> {
    return this.#deepest;
  }

  #raw(millimetres: number): number {
    return Math.round(millimetres * unitsPerMillimetre(this.#board));
  }

  #factoryList({ bytes, factory, unused = 0 }: ListForm): Uint8Array {
    const list = new Uint8Array(POSITIONS * bytes);
    for (let position = 0; position < POSITIONS; position += 1) {
      const value = this.#board.factoryKeys.names[position] ? factory : unused;
      if (bytes === 1) list[position] = value;
      else setWord(list, position * 2, value);
    }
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
