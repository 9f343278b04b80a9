import type { KeyConfig, KeyIdentity, RecoilStep } from '../../devices';
import { toastRequests } from '../../driver_link';
import { isSameKey, KeyCodeConverter, MouseButton, mouseButtonActionCells } from '../../keys';
import type { AppStore } from '../app_store_shape';
import { removeWhere } from '../keyboard/key_records';
import { baseLayer } from '../keyboard/layers';
import { pickedConfig, type RemapKind } from '../keyboard/picked_config';

export type MouseRemapTab = '组合键' | '宏设置' | '压枪' | '功能' | '其他';
export type MouseRemapKind = RemapKind | '火力键' | '压枪键' | '禁用按键';

/** The mouse button being edited, what the user has picked for it, and how that becomes its function. */
export interface MouseRemapState {
  当前选择鼠标功能: MouseRemapTab;
  当前选择的鼠标按键: MouseButton | null;
  /** Rapid fire of a key, by its `htmlCode`, or of a mouse button: 间隔 in ms, 次数 times. */
  火力键: { 选中的按键: string | null; 选中的鼠标按键: MouseButton | null; 间隔: number; 次数: number };
  readonly 压枪键: {
    类型: '压枪' | '持续' | '切换';
    /** The chosen recoil table, -1 for none. */
    压枪键索引: number;
    /** The steps of the chosen table as they are being edited. */
    当前Ui子弹列表: readonly RecoilStep[];
  };
  /** The remapped buttons of the profile on the pages. */
  readonly configs: readonly KeyConfig[];

  /** False when the mouse would be left without a left click; nothing without a device. */
  checkMouseLeft(button: MouseButton, index?: number): boolean | undefined;
  addConfig(config: KeyConfig): void;
  /** Gives the selected button what was picked on the panel of that kind. */
  设置改键(kind: MouseRemapKind): void;
  /** Gives the selected button its own function back. */
  恢复改键(): void;
}

export interface MouseRemapping {
  state_鼠标改键: MouseRemapState;
  createState_鼠标改键(): MouseRemapState;
}

const clicksLeft = (config: KeyConfig) => config.type === 'ConfigMouse' && config.key === MouseButton.Left;

/** Only the first cell of a kind stands for a button that there is. */
export function buttonsThatClickLeft(configs: readonly KeyConfig[]): MouseButton[] {
  const own = configs.find(({ original, index }) => original === MouseButton.Left && index === 0);
  const others = configs.filter(
    (config) => clicksLeft(config) && config.index === 0 && config.original !== MouseButton.Left,
  );
  const isLeftItself = !own || clicksLeft(own);
  return [...(isLeftItself ? [MouseButton.Left] : []), ...others.map(({ original }) => original)];
}

const recoilMethods = { 压枪: 'normal', 持续: 'switch_keep', 切换: 'switch_toggle' } as const;

/** The record of what the panel of that kind offers; nothing while nothing is picked there. */
export function pickedMouseConfig(
  store: AppStore,
  { 火力键, 压枪键 }: Pick<MouseRemapState, '火力键' | '压枪键'>,
  kind: MouseRemapKind,
  button: KeyIdentity,
): KeyConfig | undefined {
  switch (kind) {
    case '火力键': {
      const { 选中的按键: key, 选中的鼠标按键: mouseButton, 间隔, 次数 } = 火力键;
      const code =
        mouseButton == null
          ? key && (KeyCodeConverter.htmlCodeMapHIDCode(key) ?? 0)
          : mouseButtonActionCells[mouseButton]?.[2];
      if (typeof code !== 'number') return undefined;
      return { type: 'ConfigFunction', ...button, key: '火力', value: [11, code, 间隔, 次数] };
    }
    case '压枪键':
      if (压枪键.压枪键索引 < 0) return undefined;
      return {
        type: 'ConfigControlRecoil',
        ...button,
        bulletCount: 0,
        bulletValue: [],
        gunIndex: 压枪键.压枪键索引,
        method: recoilMethods[压枪键.类型],
      };
    case '禁用按键':
      return { type: 'forbidden', ...button };
    default:
      return pickedConfig(store, kind, button);
  }
}

export function createMouseRemapping(store: AppStore): MouseRemapping {
  const refuse = () => toastRequests.next({ type: 'error', message: '至少保留一个鼠标左键功能再修改' });

  const createState = (): MouseRemapState => ({
    当前选择鼠标功能: '组合键',
    当前选择的鼠标按键: null,
    火力键: { 选中的按键: null, 选中的鼠标按键: null, 间隔: 50, 次数: 50 },
    压枪键: {
      类型: '压枪',
      压枪键索引: -1,
      get 当前Ui子弹列表() {
        return store.getGunSteps(this.压枪键索引);
      },
      set 当前Ui子弹列表(steps) {
        if (this.压枪键索引 >= 0) store.setGunSteps(this.压枪键索引, steps);
      },
    },
    get configs() {
      return baseLayer(store, store.getCurrentDevice())?.configs ?? [];
    },

    checkMouseLeft(button, index = 0) {
      if (!store.getCurrentDevice().isOnline) return undefined;
      const clicking = buttonsThatClickLeft(this.configs);
      return index !== 0 || !clicking.includes(button) || clicking.length > 1;
    },

    addConfig(config) {
      const layer = baseLayer(store, store.getCurrentDevice());
      if (!layer) return;
      removeWhere(layer.configs, (other) => isSameKey(other, config));
      layer.configs.push(config);
    },

    设置改键(kind) {
      const device = store.getCurrentDevice();
      const button = this.当前选择的鼠标按键;
      if (!device.isOnline || button == null || !baseLayer(store, device)) return;
      const config = pickedMouseConfig(store, this, kind, { original: button, index: 0 });
      if (!config) return;
      if (!clicksLeft(config) && !this.checkMouseLeft(button)) return refuse();
      this.addConfig(config);
      device.postKeyEdit({ type: '改键', keys: [button] });
      this.当前选择的鼠标按键 = null;
    },

    恢复改键() {
      const device = store.getCurrentDevice();
      const button = this.当前选择的鼠标按键;
      if (button == null) return;
      if (button !== MouseButton.Left && !this.checkMouseLeft(button)) return refuse();
      const layer = baseLayer(store, device);
      if (!device.isOnline || !layer) return;
      // Some mice have several cells of its kind.
      const isItsOwn = ({ original }: KeyIdentity) => original === button;
      const wishes = device.wishesFor([button, ...layer.configs.filter(isItsOwn)], { remap: null });
      removeWhere(layer.configs, isItsOwn);
      device.postKeyEdit({ type: '恢复按键', keys: [button], wishes });
      this.当前选择的鼠标按键 = null;
    },
  });

  return { state_鼠标改键: createState(), createState_鼠标改键: createState };
}
