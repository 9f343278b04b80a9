import { deepEqual } from '../../common';
import type { KeyConfig, KeyPair, KeyTravelSetting } from '../../devices';
import { keyIdOf } from '../../keys';
import { createTravelRecord, type KeyEdit, type KeyEditType, modelTravel, type WJ } from '../../store';
import { withWishes } from '../setting_table';

/** The keys of one layer, in the form of the pages. */
export interface ShownKeys {
  profile: number;
  remaps: KeyConfig[];
  travels: KeyTravelSetting[];
  pairs: KeyPair[];
}

const otherEdits: readonly KeyEditType[] = ['切换设备', 'fn键', '恢复fn键', 'fn配置修改'];

export const isOfKeyLayer = ({ type }: KeyEdit): boolean => !otherEdits.includes(type);

/** By edits of these types, or of any. */
export const keysNamedBy = (edits: readonly KeyEdit[], ...types: KeyEditType[]): string[] =>
  edits
    .filter(({ type }) => types.length === 0 || types.includes(type))
    .flatMap(({ keys }) => keys)
    .filter((key) => typeof key === 'string');

/**
 * What the keyboard holds, with the user's changes laid over it. The pages tell them by what differs from the keys
 * `before`, and the waiting edits by the keys that they name: he may have set one to what he saw there, though the
 * keyboard holds something else.
 */
export function withUserChanges(held: ShownKeys, before: ShownKeys, pages: ShownKeys, wj: WJ): ShownKeys {
  const { waitingKeyEdits: edits } = wj;
  if (edits.some(({ type }) => type === '配置修改')) return pages;
  const [old, now] = [before, pages].map(byKey) as [KeysById, KeysById];
  // A key that is freed of a pair is named as restored too, but keeps its remap.
  const restored = keysNamedBy(edits, '恢复按键').filter((key) => !now.remaps.has(key));
  const remapped = new Set([...keysNamedBy(edits, '改键'), ...restored]);
  const adjusted = new Set(keysNamedBy(edits, '磁轴修改', '恢复按键'));

  const hasNewRemap = (key: string) =>
    remapped.has(key) || !deepEqual(old.remaps.get(key), now.remaps.get(key));
  const hasNewForm = (key: string) => formOf(old.travels.get(key)) !== formOf(now.travels.get(key));
  const hasNewFunction = (key: string | undefined): key is string =>
    key !== undefined && (hasNewRemap(key) || hasNewForm(key));
  // A pair leaves the remaps and travels of its keys alone.
  const hasNewPartner = (key: string) =>
    hasNewForm(key) || !deepEqual(old.partners.get(key), now.partners.get(key));

  const wantedTravel = (told: KeyTravelSetting): KeyTravelSetting => {
    const mine = now.travels.get(told.按键);
    if (!mine) return told;
    if (formOf(told) !== formOf(mine)) return hasNewFunction(told.按键) ? mine : told;
    if (!adjusted.has(told.按键)) return told;
    const shown = old.travels.get(told.按键) ?? createTravelRecord(told.按键, modelTravel(wj));
    return withTravelWish(told, shown, mine);
  };

  return {
    profile: held.profile,
    remaps: [
      ...held.remaps.filter((config) => !hasNewFunction(keyIdOf(config))),
      // In the order in which he made them, which tells the first key of a pair.
      ...pages.remaps.filter((config) => hasNewFunction(keyIdOf(config))),
    ],
    // Until the keyboard has told its travels, there is nothing but the wishes.
    travels:
      held.travels.length > 0
        ? held.travels.map(wantedTravel)
        : pages.travels.filter(({ 按键 }) => adjusted.has(按键)),
    pairs: [
      ...held.pairs.filter(({ key1, key2 }) => !hasNewPartner(key1) && !hasNewPartner(key2)),
      ...pages.pairs.filter(({ key1, key2 }) => hasNewPartner(key1) || hasNewPartner(key2)),
    ],
  };
}

interface KeysById {
  remaps: Map<string | undefined, KeyConfig>;
  travels: Map<string, KeyTravelSetting>;
  partners: Map<string, string>;
}

const byKey = ({ remaps, travels, pairs }: ShownKeys): KeysById => ({
  remaps: new Map(remaps.map((config) => [keyIdOf(config), config])),
  travels: new Map(travels.map((record) => [record.按键, record])),
  partners: new Map(
    pairs.flatMap(({ key1, key2 }) => [
      [key1, key2],
      [key2, key1],
    ]),
  ),
});

/** A key without a record has an ordinary travel as far as the pages know. */
const formOf = (record: KeyTravelSetting | undefined) => record?.行程设置.type ?? '行程设置';

/** The values that the user has changed; the whole form when he confirmed what he saw, or made it in one go. */
function withTravelWish(
  told: KeyTravelSetting,
  before: KeyTravelSetting,
  mine: KeyTravelSetting,
): KeyTravelSetting {
  const wish = withWishes(told, before, mine);
  // A rapid trigger that is off has no distances. Whoever switches it on wants those that he saw, also unchanged.
  if (wish.RT && !told.RT) Object.assign(wish, { rt按下: mine.rt按下, rt抬起: mine.rt抬起 });
  const isWhole = deepEqual(before, mine) || formOf(mine) !== '行程设置';
  return isWhole ? { ...wish, 行程设置: mine.行程设置 } : wish;
}
