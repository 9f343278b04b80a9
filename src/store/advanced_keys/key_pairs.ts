import { traitsOfBrand } from '../../catalogue';
import type { KeyConfig, KeyPair } from '../../devices';
import { identify, isSameKey } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { removeWhere, travelRecordOf } from '../keyboard/key_records';
import { baseLayer } from '../keyboard/layers';
import { putConfig } from '../keyboard/put_config';
import { createTravelRecord, modelTravel } from '../keyboard/travel_records';

export type PairKind = 'SnapKey' | 'MDS';

/** For a new pair on boards without magnetic switches, which keep one as two remaps with one number. */
export function nextPairNumber(configs: readonly KeyConfig[], type: 'ConfigSnap' | 'ConfigMDS'): number {
  const numbers = configs.flatMap((config) => (config.type === type ? config.number : []));
  return Math.max(-1, ...numbers) + 1;
}

/** Two keys that act as a pair; the SnapKey and MDS tabs share this editor. */
export const createState_高级键_SnapKey = () => ({
  选中类型: '按键1' as '按键1' | '按键2',
  按键1: null as string | null,
  按键2: null as string | null,
});

export interface KeyPairs {
  state_高级键_SnapKey: ReturnType<typeof createState_高级键_SnapKey>;
  createState_高级键_SnapKey: typeof createState_高级键_SnapKey;
  reset_高级键_SnapKey(): void;
  initialize_高级键_SnapKey(): void;
  initialize_高级键_MDS(): void;
  /** Puts the selected key into the chosen slot. */
  同步到界面_高级键_SnapKey(): void;
  /** False when refused. There is no answer where the editor keeps its keys. */
  同步到设备_高级键_SnapKey(kind?: PairKind): boolean | undefined;

  getIsSnapKey(key: string): boolean;
  getIsMDSKey(key: string): boolean;
  addSnapKey(key1: string, key2: string): void;
  addMDSKey(key1: string, key2: string): void;
  resetSnapKey(key1: string, key2: string): void;
  resetMDSKey(key1: string, key2: string): void;
}

/** What a pair is made of on boards without magnetic switches. */
const remapOf = { SnapKey: 'ConfigSnap', MDS: 'ConfigMDS' } as const;

const isSamePair = (a: KeyPair, b: KeyPair) =>
  (a.key1 === b.key1 && a.key2 === b.key2) || (a.key1 === b.key2 && a.key2 === b.key1);

const isPaired = (pairs: KeyPair[], key: string) =>
  pairs.some(({ key1, key2 }) => key1 === key || key2 === key);

export function createKeyPairs(store: AppStore): KeyPairs {
  const pairs = (kind: PairKind) => {
    const { 磁轴 } = store.getCurrentDevice();
    return kind === 'SnapKey' ? 磁轴.snapKeys : 磁轴.mdsKeys;
  };

  /** A key that was typed on another keyboard may be missing on this one; half a pair does harm there. */
  const areMagneticKeys = (keys: string[]) =>
    keys.every((key) => travelRecordOf(store.getCurrentDevice(), key));

  /** Boards without magnetic switches keep a pair as two remaps with one number. */
  function bindAsRemaps(kind: PairKind, keys: string[]): boolean {
    const device = store.getCurrentDevice();
    const layer = baseLayer(store, device);
    const identities = keys.map(identify).filter((identity) => identity !== undefined);
    // Each half names its key in one byte.
    const isNameable = identities.every(({ original }) => original <= 0xff);
    if (!layer || identities.length < keys.length || !isNameable) return false;
    const type = remapOf[kind];
    const number = nextPairNumber(layer.configs, type);

    removeBindings(keys);
    for (const identity of identities) {
      removeWhere(layer.configs, (config) => isSameKey(config, identity));
      putConfig(store, { type, ...identity, number, keyCode: identity.original });
    }
    return true;
  }

  function removeRemaps(kind: PairKind, keys: string[]) {
    const layer = baseLayer(store, store.getCurrentDevice());
    const identities = keys.map(identify).filter((identity) => identity !== undefined);
    const isHalf = (config: KeyConfig) =>
      config.type === remapOf[kind] && identities.some((identity) => isSameKey(config, identity));
    if (layer) removeWhere(layer.configs, isHalf);
  }

  /** All that binds either key, looked up before the first is removed. */
  function removeBindings(keys: string[]) {
    const bindings = keys.flatMap((key) =>
      store.高级键_当前绑定项.filter(({ originalKeys }) => originalKeys.includes(key)),
    );
    for (const binding of bindings) binding.removeKeyBindings();
  }

  function dissolve(kind: PairKind, pair: KeyPair) {
    const device = store.getCurrentDevice();
    if (!device.isOnline) return;
    removeWhere(pairs(kind), (other) => isSamePair(other, pair));
    if (device.deviceType.other?.noMagneticSwitch) removeRemaps(kind, [pair.key1, pair.key2]);
    const [key1, key2] = [pair.key1, pair.key2].map(identify);
    const wishes = key1 && key2 ? device.wishesFor([key1], { partedFrom: key2 }) : [];
    device.postKeyEdit({ type: '恢复按键', keys: [pair.key1, pair.key2], wishes });
  }

  return {
    state_高级键_SnapKey: createState_高级键_SnapKey(),
    createState_高级键_SnapKey,
    reset_高级键_SnapKey() {
      store.state_高级键_SnapKey = createState_高级键_SnapKey();
    },
    initialize_高级键_SnapKey() {
      store.openAdvancedKeysTab('SnapKey');
    },
    initialize_高级键_MDS() {
      store.openAdvancedKeysTab('MDS');
    },
    同步到界面_高级键_SnapKey() {
      const editor = store.state_高级键_SnapKey;
      if (store.getCurrentDevice().isOnline) editor[editor.选中类型] = store.当前选中按键_单键;
    },

    同步到设备_高级键_SnapKey(kind = 'SnapKey') {
      const device = store.getCurrentDevice();
      const { 按键1: key1, 按键2: key2 } = store.state_高级键_SnapKey;
      if (!device.isOnline || !key1 || !key2) return false;
      const hasNoMagneticSwitch = device.deviceType.other?.noMagneticSwitch;
      const { waitingKeyEdits: others } = device;

      const keys = [key1, key2];
      if (!(hasNoMagneticSwitch ? bindAsRemaps(kind, keys) : areMagneticKeys(keys))) return false;
      // Dissolves older bindings of both keys.
      if (kind === 'MDS') store.addMDSKey(key1, key2);
      else store.addSnapKey(key1, key2);
      const partner = identify(key2);
      const type = hasNoMagneticSwitch ? '改键' : 'snap';
      // Magnetic switches know no other pairs.
      if (partner && (kind === 'SnapKey' || hasNoMagneticSwitch)) {
        // It ends whatever the keyboard has there. What the pages had to dissolve may be a mere picture.
        device.waitingKeyEdits = others;
        const pair = { partner, ...(hasNoMagneticSwitch && { pairType: remapOf[kind] }) };
        device.postKeyEdit({ type, keys, wishes: device.wishesFor([key1], pair) });
      } else device.postKeyEdit({ type, keys, wishes: [] });

      if (traitsOfBrand(store.getCurrentCompany()).keepsKeysOfPair) return undefined;
      store.reset_高级键_SnapKey();
      if (hasNoMagneticSwitch) store.reset_键盘状态_UI层();
      return true;
    },

    getIsSnapKey: (key) => isPaired(pairs('SnapKey'), key),
    getIsMDSKey: (key) => isPaired(pairs('MDS'), key),
    addSnapKey(key1, key2) {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return;
      removeBindings([key1, key2]);
      if (store.getIsSnapKey(key1) || store.getIsSnapKey(key2)) return;
      if (!travelRecordOf(device, key1)) {
        device.磁轴.所有按键.push(createTravelRecord(key1, modelTravel(device)));
      }
      device.磁轴.snapKeys.push({ key1, key2 });
    },
    addMDSKey(key1, key2) {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return;
      removeBindings([key1, key2]);
      if (!store.getIsMDSKey(key1) && !store.getIsMDSKey(key2)) device.磁轴.mdsKeys.push({ key1, key2 });
    },
    resetSnapKey: (key1, key2) => dissolve('SnapKey', { key1, key2 }),
    resetMDSKey: (key1, key2) => dissolve('MDS', { key1, key2 }),
  };
}
