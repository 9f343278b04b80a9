import type { HostSystem } from '../../devices';
import type { KeyLayer } from './layer/key_layer';

/** The pieces in which a keyboard tells what its keys do. */
export type KeyPart =
  | { of: 'keys'; profile: number; sonProfile: number }
  | { of: 'modes'; profile: number }
  | ({ of: 'fn' } & FnPlace);
export interface FnPlace {
  profile: number;
  fnSys: HostSystem;
}

/**
 * How well a part is known. Only what is told is compared with wishes. In all other cases there may be a picture, which
 * does for the pages.
 *
 * unread: the picture may be that of another keyboard. outlined: usual values stand in for some of it. told: by this very
 * keyboard, or taken by it. in doubt: a write has begun since, and the keyboard will tell it again, however long that
 * takes. remembered: it was told, but the keyboard was out of sight since. missing: the keyboard may not have it.
 */
type Standing = 'unread' | 'outlined' | 'told' | 'in doubt' | 'remembered' | 'missing';

/** What happens to a part, and where that leads from each standing; from those that are not named, nowhere. */
const leadsTo = {
  answer: { unread: 'told', outlined: 'told', 'in doubt': 'told', remembered: 'told', missing: 'told' },
  write: { told: 'in doubt' },
  silence: { unread: 'missing', remembered: 'missing' },
  outline: { unread: 'outlined', remembered: 'outlined' },
  'end of outline': { outlined: 'unread' },
  gap: { told: 'remembered', outlined: 'unread', 'in doubt': 'unread', missing: 'unread' },
  'other picture': { remembered: 'unread' },
} satisfies Record<string, Partial<Record<Standing, Standing>>>;

const mostVainQuestions = 3;

const nameOf = (part: KeyPart) => Object.values(part).join(' ');

/** What is known of the keys of one keyboard, part by part. */
export class KeyParts {
  private readonly standings = new Map<string, Standing>();
  private readonly vainQuestions = new Map<string, number>();
  /** What the keyboard has told or taken of single keys of layers that it has not told whole yet, by profile. */
  readonly singleKeys = new Map<number, KeyLayer>();

  private lead(name: string, event: keyof typeof leadsTo): void {
    const next: Partial<Record<Standing, Standing>> = leadsTo[event];
    const standing = this.standings.get(name) ?? 'unread';
    this.standings.set(name, next[standing] ?? standing);
  }
  is = (part: KeyPart, standing: Standing): boolean =>
    (this.standings.get(nameOf(part)) ?? 'unread') === standing;
  isTold = (part: KeyPart): boolean => this.is(part, 'told');
  /** Pages show nothing of the switches of such a layer. */
  isOutlined = (profile: number): boolean =>
    this.is({ of: 'modes', profile }, 'outlined') ||
    [1, 2, 3].some((sonProfile) => this.is({ of: 'keys', profile, sonProfile }, 'outlined'));

  noteAnswer(part: KeyPart): void {
    this.lead(nameOf(part), 'answer');
  }
  /** To be called before a write: when it breaks off, the keyboard may hold something else. */
  doubt(part: KeyPart): void {
    this.lead(nameOf(part), 'write');
    if (part.of !== 'fn') this.singleKeys.delete(part.profile);
  }
  /** One vain question decides nothing. */
  noteSilence(part: KeyPart): void {
    const count = (this.vainQuestions.get(nameOf(part)) ?? 0) + 1;
    this.vainQuestions.set(nameOf(part), count);
    if (count >= mostVainQuestions) this.lead(nameOf(part), 'silence');
  }
  noteOutline(parts: readonly KeyPart[]): void {
    for (const part of parts) this.lead(nameOf(part), 'outline');
  }
  /** The rest was told, or the keyboard keeps it to itself: then what stands in for it has to do. */
  endOutline(parts: readonly KeyPart[]): void {
    for (const part of parts) this.lead(nameOf(part), 'end of outline');
  }
  /** The keyboard was out of sight. After a reset, or a look at another one of the model, there is another picture. */
  noteGap(isPictureSame: boolean): void {
    for (const name of this.standings.keys()) {
      this.lead(name, 'gap');
      if (!isPictureSame) this.lead(name, 'other picture');
    }
    this.vainQuestions.clear();
    this.singleKeys.clear();
  }
}
