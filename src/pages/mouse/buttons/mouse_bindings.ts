import type { KeyConfig } from '../../../devices';
import { getStrings, joinTexts, type TextKey } from '../../../JSON';
import type { MouseButton } from '../../../keys';
import { appStore, getKeyDisplayMode, type MouseRemapState } from '../../../store';

export interface RecoilMode {
  类型: MouseRemapState['压枪键']['类型'];
  method: Extract<KeyConfig, { type: 'ConfigControlRecoil' }>['method'];
  text: TextKey;
}

export const recoilModes: readonly RecoilMode[] = [
  { 类型: '压枪', method: 'normal', text: '灵敏模式' },
  { 类型: '持续', method: 'switch_keep', text: '开关压枪持续' },
  { 类型: '切换', method: 'switch_toggle', text: '开关压枪切换' },
];

export interface MouseFunction {
  id: string;
  /** the picture of its tile, which is also its text key */
  icon: string;
  isOffered?: () => boolean;
}

const same = (id: string): MouseFunction => ({ id, icon: id });
const model = () => appStore.getCurrentDevice().deviceType;
const hasGuns = () => !!model().other?.hasRecoilControl;

/** What a button of a mouse can do besides keys, macros and clicks, in the order offered. */
export const mouseFunctions: readonly MouseFunction[] = [
  ...['fn', '上一曲', '下一曲', '停止', '静音', '音量加', '音量减', '播放器', '计算器', '邮件'].map(same),
  ...['我的电脑', '搜索', '主页', '亮度加', '亮度减', '刷新', '放大', '缩小', '麦克风开关'].map(same),
  { id: 'dpi+', icon: 'DPI加' },
  { id: 'dpi-', icon: 'DPI减' },
  { id: 'dpi_loop', icon: 'DPI' },
  same('Profile加'),
  same('Profile减'),
  { id: 'profile_loop', icon: '按键层切换' },
  { ...same('倒计时'), isOffered: () => !!model().other?.isCountDown },
  { ...same('枪械切换加'), isOffered: hasGuns },
  { ...same('枪械切换减'), isOffered: hasGuns },
  { id: '枪械切换(循环)', icon: '枪械切换循环', isOffered: hasGuns },
];

/** Some mice have hidden cells of the same kind, with an index of their own. */
export const configOfButton = (configs: readonly KeyConfig[], button: MouseButton | null) =>
  configs.find(({ original, index }) => original === button && index === 0);

export const bindingOf = (button: MouseButton | null): KeyConfig | undefined =>
  configOfButton(appStore.state_鼠标改键.configs, button);

/** How a button was changed, with the numbers of its rapid fire. */
export function describeMouseBinding(button: MouseButton, config?: KeyConfig) {
  const value = config?.type === 'ConfigFunction' ? config.value : undefined;
  return { ...getKeyDisplayMode(button, config), value };
}

/** What a button does, in the language of the pages; nothing when it does what it was made for. */
export function nameOfBinding(button: MouseButton, config?: KeyConfig): string {
  const strings: Record<string, string | undefined> = getStrings();
  if (config?.type === 'ConfigControlRecoil') {
    const mode = recoilModes.find(({ method }) => method === config.method);
    return `${strings[mode?.text ?? '压枪']} ${joinTexts(getStrings().枪支, config.gunIndex + 1)}`;
  }
  const text = describeMouseBinding(button, config).text ?? '';
  if (config?.type === 'ConfigFunction' && text === '火力') return strings['火力键'] ?? text;
  const icon = mouseFunctions.find(({ id }) => id === text)?.icon ?? text;
  return strings[icon] ?? icon;
}
