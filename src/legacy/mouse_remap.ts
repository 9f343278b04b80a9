import type { KeyConfig } from '../devices';
import type { MouseButton } from '../keys';
import {
  appStore,
  type MouseRemapKind,
  type MouseRemapState,
  pickedMouseConfig,
  removeWhere,
} from '../store';

type Picks = Pick<MouseRemapState, '当前选择的鼠标按键' | '火力键' | '压枪键'>;

const picks = (): Picks => ({
  当前选择的鼠标按键: null,
  火力键: { 选中的按键: null, 选中的鼠标按键: null, 间隔: 50, 次数: 50 },
  压枪键: { 类型: '压枪', 压枪键索引: -1, 当前Ui子弹列表: [] },
});

/** The remaps of the current profile. */
function currentConfigs() {
  const { 当前按键层, 所有改键信息 } = appStore.getCurrentDevice().KB改键设置;
  const layer = 所有改键信息.find(({ profile, sonProfile }) => profile === 当前按键层 && sonProfile === 0);
  return layer?.configs ?? [];
}

const removeRecordsOf = (button: number) =>
  removeWhere(currentConfigs(), ({ original }) => original === button);

/** The button is edited only while its mouse is there. */
const editedButton = (button: MouseButton | null) => (appStore.getCurrentDevice().isOnline ? button : null);

export const createState_鼠标改键 = () => ({
  ...picks(),

  addConfig(config: KeyConfig) {
    removeRecordsOf(config.original);
    currentConfigs().push(config);
  },

  /** Gives the selected button what was picked on the panel of that kind. */
  设置改键(kind: MouseRemapKind) {
    const button = editedButton(this.当前选择的鼠标按键);
    if (button === null || (kind === '宏设置' && appStore.宏列表.length === 0)) return;
    const config = pickedMouseConfig(appStore, this, kind, { original: button, index: 0 });
    if (!config) return;
    this.addConfig(config);
    appStore.getCurrentDevice().postKeyEdit({ type: '改键', keys: [button] });
  },

  /** Gives the selected button its own function back. */
  恢复改键() {
    const button = editedButton(this.当前选择的鼠标按键);
    if (button === null) return;
    removeRecordsOf(button);
    appStore.getCurrentDevice().postKeyEdit({ type: '恢复按键', keys: [button] });
  },
});
