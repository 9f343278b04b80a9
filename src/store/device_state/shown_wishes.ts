import type { KeyConfig, KeyPair, KeyTravelSetting } from '../../devices';
import { identify, isSameKey, type KeyIdentity } from '../../keys';
import { type ChangedKeys, isOfFnLayer, type KeyEditType, replacesLayer } from './event_state';
import { asMade, type EitherKey, identifyEither, type KeyWish, type WishedValues } from './key_wish';
import type { KB改键设置, 键盘磁轴设置 } from './keyboard';

/** What `WJ` offers, which calls this. */
interface Pages {
  KB改键设置: KB改键设置;
  磁轴: 键盘磁轴设置;
  wishesFor(keys: readonly EitherKey[], values: WishedValues): KeyWish[];
  fnWishesFor(keys: readonly EitherKey[], remap: KeyConfig | null): KeyWish[];
}

interface ShownKeys {
  configs: readonly KeyConfig[];
  travels: readonly KeyTravelSetting[];
  pairs: readonly KeyPair[];
}

/** What records of the key layer on the pages say of their keys. */
export const wishesOf = (device: Pages, { configs, travels, pairs }: ShownKeys): KeyWish[] => [
  ...configs.flatMap((remap) => device.wishesFor([remap], { remap })),
  ...travels.flatMap(({ 按键, 轴体: _, 行程设置: form, ...values }) => {
    const travel = form.type === '行程设置' ? { travels: form } : { advanced: form };
    return device.wishesFor([按键], { ...values, ...travel });
  }),
  ...pairs.flatMap(({ key1, key2 }) => {
    const partner = identify(key2);
    return partner ? device.wishesFor([key1], { partner }) : [];
  }),
];

const restoringEdits: readonly KeyEditType[] = ['恢复按键', '恢复fn键'];

/** An edit that does not say what it sets means what the pages show of its keys; a configuration, of all. */
export function shownWishes(device: Pages, { type, keys }: ChangedKeys): KeyWish[] {
  if (type === '切换设备') return [];
  const named = keys.flatMap((key) => identifyEither(key) ?? []);
  const isNamed = (...found: (KeyIdentity | undefined)[]) =>
    replacesLayer({ type }) || found.some((key) => key && named.some((other) => isSameKey(key, other)));
  const { 所有改键信息, 当前按键层, 所有Fn改键信息, 当前Fn按键层 } = device.KB改键设置;
  const isFn = isOfFnLayer({ type });
  const [layers, shown] = isFn ? [所有Fn改键信息, 当前Fn按键层] : [所有改键信息, 当前按键层];
  const records = layers.find(({ profile }) => profile === shown)?.configs ?? [];
  // The record of a key that is restored may still stand there.
  const configs = restoringEdits.includes(type) ? [] : records.filter((config) => isNamed(config));
  if (isFn) {
    return [
      ...device.fnWishesFor(named, null),
      ...configs.flatMap((config) => device.fnWishesFor([config], config)),
    ];
  }
  const { 所有按键, snapKeys, isOutline } = device.磁轴;
  return [
    ...device.wishesFor(named, asMade),
    ...wishesOf(device, {
      configs,
      // Until the keyboard has told them, usual values stand in for its travels.
      travels: isOutline ? [] : 所有按键.filter(({ 按键 }) => isNamed(identify(按键))),
      pairs: snapKeys.filter(({ key1, key2 }) => isNamed(identify(key1), identify(key2))),
    }),
  ];
}
