import type { KeyConfig, KeyPair, KeyTravelSetting } from '../../devices';
import type { DeviceRecord } from '../../driver_link';
import { identify, isSameKey, type KeyIdentity, keyIdOf } from '../../keys';
import { type ChangedKeys, isOfFnLayer, type KeyEditType, replacesLayer } from './event_state';
import { asMade, type EitherKey, identifyEither, type KeyWish, type WishedValues } from './key_wish';
import type { KB改键设置, 键盘磁轴设置 } from './keyboard';

/** What `WJ` offers, which calls this. */
interface Pages {
  deviceType: Partial<DeviceRecord>;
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
  // The travel record of a key that was an advanced one may still stand beside its new remap.
  const isRemapped = (key: string) => type === '改键' && configs.some((config) => keyIdOf(config) === key);
  // Until the keyboard has told them, usual values stand in for its travels.
  const travels = isOutline ? [] : 所有按键.filter(({ 按键 }) => isNamed(identify(按键)));
  // Boards without magnetic switches keep a pair as two remaps.
  const pairs = device.deviceType.other?.noMagneticSwitch ? [] : snapKeys;
  // Several keys are a pair that ends, and keep their remaps.
  const { remap, ...others } = asMade;
  return [
    ...device.wishesFor(named, type === '恢复按键' && named.length > 1 ? others : { remap, ...others }),
    ...wishesOf(device, {
      configs,
      travels: travels.filter(({ 按键, 行程设置 }) => 行程设置.type === '行程设置' || !isRemapped(按键)),
      pairs: pairs.filter(({ key1, key2 }) => isNamed(identify(key1), identify(key2))),
    }),
    ...(type === '磁轴修改' ? travels.flatMap(({ 按键, 轴体 }) => device.wishesFor([按键], { 轴体 })) : []),
  ];
}
