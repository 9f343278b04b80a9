import { deepEqual, reportFault } from '../common';
import type { WJ } from '../store';
import { FailedTries } from './failed_tries';

/** One setting of a kind of device, with its value in the form that the device takes. */
export interface Setting<Device, Value> {
  /**
   * What the pages show, or nothing when that is no value for the device. `held` is what the device holds, for
   * parts of a record that no page shows.
   */
  of(wj: WJ, held?: Value): Value | undefined;
  /** Lets the pages show what the device tells. */
  show(wj: WJ, value: Value): void;
  /** Gives nothing when the device did not answer. Left out where one answer tells many settings: see `take`. */
  read?(dev: Device, wj: WJ): Promise<Value | undefined>;
  /** Gives whether the device has taken it. Until it has, every pass tries again. */
  write(dev: Device, value: Value, wj: WJ): Promise<boolean>;
  /** The choice is for this visit of the device alone. Others that it has not taken wait until it comes back. */
  readonly endsWithVisit?: true;
}

/** What the user has changed and the device has not taken, with what it held before and may hold since. */
export type SettingWishes = Record<
  string,
  { held?: unknown; sent?: unknown[] | undefined; shown: unknown; isTold?: boolean }
>;

/** One row for each field of `Held`, in the order in which they are read and written. */
export type SettingTable<Device, Held> = { readonly [Field in keyof Held]: Setting<Device, Held[Field]> };

/** `of` and `show` of a setting that the pages show in one field, in the device's own form. */
export const shownIn = <Part extends object, Name extends keyof Part>(
  partOf: (wj: WJ) => Part,
  name: Name,
): Pick<Setting<never, Part[Name]>, 'of' | 'show'> => ({
  of: (wj) => partOf(wj)[name],
  show(wj, value) {
    partOf(wj)[name] = value;
  },
});

type Write = () => Promise<void>;

const mostVainQuestions = 3;

/**
 * Keeps the settings of one device in step with its pages. What the user has changed is written, and stands against
 * whatever the device tells meanwhile; what was neither read nor changed is never written.
 */
export class SettingsInStep<Device, Held extends object> {
  /** What the device was last known to hold. Until a setting is read, what the pages showed at first. */
  readonly held: Partial<Held> = {};
  /** What went out since then and nobody heard to have been taken: it may hold any of that. */
  private readonly sent = new Map<keyof Held, unknown[]>();
  private readonly unread = new Set<keyof Held>();
  /**
   * Changed before an earlier visit ended. The user may have set them anew since, at the device or elsewhere: they
   * stand where it still holds what it held then.
   */
  private readonly waiting = new Set<keyof Held>();
  private readonly vainQuestions = new Map<keyof Held, number>();
  private readonly failedReturns = new FailedTries();
  private readonly fields: readonly (keyof Held)[];
  private lastTurn: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly table: SettingTable<Device, Held>,
    private readonly dev: Device,
    private readonly wj: WJ,
    /** Runs around each write, for devices that must be left in peace by something else. */
    private readonly around: (write: Write) => Promise<void> = (write) => write(),
  ) {
    this.fields = Object.keys(table) as (keyof Held)[];
    this.forget();
  }

  /** The pages show defaults which are not the user's wishes, as after a reset. */
  forget(): void {
    this.vainQuestions.clear();
    this.sent.clear();
    for (const field of this.fields) {
      this.held[field] = structuredClone(this.table[field].of(this.wj));
      this.unread.add(field);
    }
  }

  async read(...fields: (keyof Held)[]): Promise<void> {
    for (const field of fields.length > 0 ? fields : this.fields) {
      await this.inTurn(() => this.readNow(field));
    }
  }

  /** Asks again for what the device has not told, though not for ever: it may not have it. */
  async readMissing(): Promise<void> {
    for (const field of [...this.unread]) {
      const count = this.vainQuestions.get(field) ?? 0;
      if (!this.table[field].read || count === mostVainQuestions) continue;
      this.vainQuestions.set(field, count + 1);
      await this.read(field);
    }
  }

  /** Takes an answer that tells several settings, or nothing. */
  take(ask: () => Promise<Partial<Held> | undefined>): Promise<void> {
    return this.inTurn(async () => {
      const told = await ask();
      for (const field of this.fields) this.follow(field, told?.[field]);
    });
  }

  /** What the device does shows what it holds. Once the setting was written, that may be late news of what it held. */
  infer<Field extends keyof Held>(field: Field, value: Held[Field]): void {
    if (this.unread.has(field)) this.held[field] = value;
  }

  /** What the device holds now belongs to something else than before, so nothing on the pages is a wish for it. */
  replace(told: Partial<Held>): void {
    for (const field of this.fields) {
      const value = told[field];
      if (value === undefined) continue;
      this.table[field].show(this.wj, structuredClone(value) as Held[typeof field]);
      this.know(field, value);
    }
  }

  /** Brings to the device what the user has changed. One setting that is refused does not keep back the others. */
  async write(): Promise<void> {
    for (const field of this.fields) {
      if (this.isChanged(field)) await this.inTurn(() => this.writeNow(field)).catch(reportFault);
    }
  }

  /** The pages show something that the device has not taken. */
  hasChanges = (): boolean => this.fields.some((field) => this.isChanged(field));

  /** For the next visit of the device, which begins with another state and another table; nothing without any. */
  wishes(): SettingWishes | undefined {
    const changed = this.fields.filter((field) => !this.table[field].endsWithVisit && this.isChanged(field));
    if (changed.length === 0) return undefined;
    return Object.fromEntries(
      changed.map((field) => {
        const held = this.held[field];
        const isTold = !this.unread.has(field) || this.waiting.has(field);
        const shown = this.table[field].of(this.wj, held);
        return [field, structuredClone({ held, sent: this.sent.get(field), shown, isTold })];
      }),
    );
  }

  takeUp(wishes: SettingWishes): void {
    for (const field of this.fields) {
      const wish = wishes[field as string];
      if (!wish) continue;
      this.table[field].show(this.wj, wish.shown as Held[typeof field]);
      this.held[field] = wish.held as Held[typeof field];
      this.sent.set(field, wish.sent ?? []);
      if (wish.isTold) this.waiting.add(field);
    }
  }

  /** Questions and writes take turns, so that no answer is older than a write. */
  private inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const turn = this.lastTurn.then(work);
    this.lastTurn = turn.catch(() => {});
    return turn;
  }

  private async readNow<Field extends keyof Held>(field: Field): Promise<void> {
    // What it does not tell may be another value by now.
    this.unread.add(field);
    this.follow(field, await this.table[field].read?.(this.dev, this.wj));
  }

  private follow<Field extends keyof Held>(field: Field, told: Held[Field] | undefined): void {
    if (told === undefined) return;
    const { of, show } = this.table[field];
    const shown = of(this.wj, this.held[field]);
    const areWaiting = this.waiting.delete(field);
    let wanted: unknown = told;
    for (const before of this.mayHold(field)) wanted = withWishes(wanted, before, shown, areWaiting);
    show(this.wj, structuredClone(wanted) as Held[Field]);
    this.know(field, told);
  }

  private know<Field extends keyof Held>(field: Field, value: Held[Field]): void {
    this.held[field] = structuredClone(value);
    this.sent.delete(field);
    this.unread.delete(field);
    this.failedReturns.forget(field);
  }

  private mayHold = (field: keyof Held): unknown[] => [this.held[field], ...(this.sent.get(field) ?? [])];

  /** The user has changed it, and the device has not taken that yet, or something else since. */
  isChanged(field: keyof Held): boolean {
    const shown = this.table[field].of(this.wj, this.held[field]);
    return shown !== undefined && this.mayHold(field).some((value) => !deepEqual(value, shown));
  }

  private async writeNow<Field extends keyof Held>(field: Field): Promise<void> {
    const { dev, wj, table } = this;
    const { of, read, write } = table[field];
    const isWaiting = this.waiting.has(field);
    if (this.unread.has(field) && (isWaiting || (read && hasPartsOfItsOwn(of(wj))))) {
      // It is written whole, and what the user left alone in it is for the device to tell.
      if (read) await this.readNow(field);
      if (this.unread.has(field)) return;
    }
    if (!this.isChanged(field)) return;
    const wanted = structuredClone(of(wj, this.held[field])) as Held[Field];
    try {
      await this.around(async () => {
        const [, ...sent] = this.mayHold(field);
        if (!sent.some((value) => deepEqual(value, wanted))) this.sent.set(field, [...sent, wanted]);
        if (await write(dev, wanted, wj)) this.know(field, wanted);
      });
    } finally {
      await this.endVainReturn(field, wanted);
    }
  }

  /** The user is back at what the device told last. One that refuses the setting for good is not to get that for ever. */
  private async endVainReturn<Field extends keyof Held>(field: Field, wanted: Held[Field]): Promise<void> {
    if (!this.sent.has(field) || !deepEqual(wanted, this.held[field])) return;
    if (this.failedReturns.countFailure(field, this.wj) === 'try again') return;
    this.sent.delete(field);
    await this.readNow(field);
  }
}

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Records that stand for the same things as those on the pages, such as the stages of a mouse. It may tell more. */
const isList = (value: unknown, shown: readonly Fields[] = []): value is Fields[] =>
  Array.isArray(value) && value.every(isRecord) && value.length >= shown.length;

/** The fields of a record with a type mean something only together. */
const hasPartsOfItsOwn = (value: unknown): value is Fields => isRecord(value) && !('type' in value);

/**
 * What the device tells, with what the user has changed since `before` laid over it. Where that was long ago, it gives
 * way to what the device holds anew.
 */
function withWishes(told: unknown, before: unknown, shown: unknown, isLongAgo: boolean): unknown {
  if (shown === undefined || deepEqual(shown, before)) return told;
  if (isList(shown) && isList(before, shown) && isList(told, shown)) {
    return shown.map((value, place) => withWishes(told[place], before[place], value, isLongAgo));
  }
  if (isRecord(told) && isRecord(before) && isRecord(shown) && areOfOneType(told, before, shown)) {
    const parts = Object.keys(shown).map((name) => [
      name,
      withWishes(told[name], before[name], shown[name], isLongAgo),
    ]);
    return { ...told, ...Object.fromEntries(parts) };
  }
  return isLongAgo && !deepEqual(told, before) ? told : shown;
}

const areOfOneType = (...records: Fields[]) => new Set(records.map(({ type }) => type)).size === 1;
