import type { HostSystem, KeyConfig, TravelForm } from '../../devices';
import { identify, type KeyIdentity, type MouseButton } from '../../keys';

/** A function that stands in the place of a key's travels. */
export type AdvancedFunction = Exclude<TravelForm, { type: '行程设置' }>;

/** mm */
interface Distances {
  rt按下: number;
  rt抬起: number;
}

/**
 * What the user has set of one key or mouse button. All else of the key stays as the keyboard has it, whatever the pages
 * show. Wishes are laid over what the keyboard holds one after the other, so each may say as much as it likes.
 */
export interface KeyWish extends KeyIdentity, Partial<Distances> {
  /** The layer that the pages showed. */
  profile: number;
  /** Of an Fn layer, its system. */
  fnSys?: HostSystem;
  /** What the key does as an ordinary one; null: what it is there for. */
  remap?: KeyConfig | null;
  /** Null ends one: the key is an ordinary one again, with the travels of the model. */
  advanced?: AdvancedFunction | null;
  /** Of an ordinary key. An advanced one leaves them alone. */
  travels?: Partial<Extract<TravelForm, { type: '行程设置' }>>;
  /** mm. Of this the dead zone of the key is taken, and a travel that is longer is lowered. */
  longestTravel?: number;
  /** Rapid trigger. */
  RT?: boolean;
  /** What the user saw of a rapid trigger that he took to be on. One that was off gets these. */
  seenDistances?: Distances;
  轴体?: string;
  /** The other key of its pair; null: none. */
  partner?: KeyIdentity | null;
  /** A pair is ended, and not the one that either key may have by now. */
  partedFrom?: KeyIdentity;
  /** Of a pair of two remaps, on boards without magnetic switches. */
  pairType?: 'ConfigSnap' | 'ConfigMDS';
}

/** What is set of a key, whichever it is. */
export type WishedValues = Omit<KeyWish, 'profile' | 'fnSys' | keyof KeyIdentity>;

/** The key is what it was made to be, and keeps its travels. */
export const asMade = { remap: null, advanced: null, partner: null } satisfies WishedValues;

export type EitherKey = string | MouseButton | KeyIdentity;

export function identifyEither(key: EitherKey): KeyIdentity | undefined {
  if (typeof key === 'string') return identify(key);
  return typeof key === 'number' ? { original: key, index: 0 } : key;
}

export const wishesAt = (
  place: Pick<KeyWish, 'profile' | 'fnSys'>,
  keys: readonly EitherKey[],
  values: WishedValues,
): KeyWish[] =>
  keys.flatMap((key) => {
    const identity = identifyEither(key);
    if (!identity) return [];
    const { original, index } = identity;
    return { ...place, original, index, ...structuredClone(values) };
  });
