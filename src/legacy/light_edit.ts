import { appStore, type LightFrame } from '../store';

/** The colours of one frame. */
type Colours = LightFrame['allKey'];

const mostUndoSteps = 10;

/** Has the keyboard show one of its own pictures; nothing where it has none. */
function showPicture(layer: number) {
  const device = appStore.getCurrentDevice();
  if (appStore.chooseLightEffect(device, 'light', 'LightUserPicture')) return undefined;
  appStore.changeLightValues(device, 'light', { option_value: layer });
  return device.灯效编辑;
}

export const createState_灯效编辑 = () => ({
  /** The frame being edited. */
  currentIndex: 0,
  totalFrame: [] as Colours[],
  /** 0xRRGGBB */
  penColor: 0x7184f1,
  isRandomColor: false,
  /** Layers are counted from 0. */
  selectedCustomizationLayerToRead: 0,
  selectedCustomizationLayerToWrite: 0,
  list_需撤回的数据: [] as Colours[],
  list_需恢复的数据: [] as Colours[],

  updateKeyboardColorsFromDJ() {
    this.totalFrame = appStore.getCurrentDevice().灯效编辑.灯效rgb_frames.map(({ allKey }) => allKey);
  },

  readSeletedCustomizationLayer() {
    const editor = showPicture(this.selectedCustomizationLayerToRead);
    if (!editor) return;
    editor.读取自定义层_index = this.selectedCustomizationLayerToRead;
    editor.读取自定义层 = 'start_开始调用';
  },

  /** Frames keep their delay. Without frames here the keyboard's own are written. */
  writeSelectedCustomizationLayer() {
    const editor = showPicture(this.selectedCustomizationLayerToWrite);
    if (!editor) return;
    const { frameDelay } = appStore.state_lightCustomizationPage;
    const delays = editor.灯效rgb_frames.map(({ delay }) => delay);
    if (this.totalFrame.length > 0)
      editor.灯效rgb_frames = this.totalFrame.map((allKey, index) => ({
        allKey,
        delay: delays[index] ?? frameDelay,
      }));
    editor.写入自定义层_index = this.selectedCustomizationLayerToWrite;
    editor.写入自定义层 = 'start_开始调用';
  },

  add需撤回的数据(frame: Colours) {
    this.list_需恢复的数据 = [];
    this.list_需撤回的数据 = [...this.list_需撤回的数据.slice(1 - mostUndoSteps), frame];
  },

  撤回自定义灯效() {
    this.___exchangeFrame(this.list_需撤回的数据, this.list_需恢复的数据);
  },

  恢复自定义灯效() {
    this.___exchangeFrame(this.list_需恢复的数据, this.list_需撤回的数据);
  },

  /** The last step of one list becomes the current frame, which goes to the other. */
  ___exchangeFrame(from: Colours[], to: Colours[]) {
    const frame = from.pop();
    if (!frame) return;
    // A missing frame is one without colours.
    while (this.totalFrame.length <= this.currentIndex) this.totalFrame.push([]);
    to.push(this.totalFrame[this.currentIndex]!);
    this.totalFrame[this.currentIndex] = frame;
  },
});
