import type { DirectToast } from '../driver_link';
import type { LanguageCode } from '../JSON';

export type LightName = 'light' | 'sideLight';

/** What the colour buttons show of the effect that runs. */
export interface LightEffect {
  has_color: boolean;
  color_type: '炫彩' | '单色';
  /** 0xRRGGBB */
  color_value: number;
}

interface Device {
  其他设置: { 省电模式是否开启: boolean };
}

/** All that widgets look at and change by themselves, beside what their owners hand them. `appStore` has it. */
export interface Surroundings {
  /** The device needs the page's time. */
  readonly arePagesSlowed: boolean;
  readonly isMouseMoving: boolean;
  /** s */
  readonly mouseIdleDuration: number;

  /** A slot waits for a key: the page dims all but its key cells. */
  isHighlightKeyCells: boolean;
  /** A key has to be chosen in the keyboard picture first. */
  isHighlightKeyboard: boolean;
  readonly selectedKeys: readonly string[];
  readonly state_行程设置: {
    is滚动行程滚轮: boolean;
    readonly is单独设置按下抬起行程_非RT: boolean;
  };
  readonly isShowRTStabSettingsDialogWindow: boolean;

  readonly keyboardLanguage: string;
  readonly languageOptions: readonly { languageCode: LanguageCode; displayText: string }[];
  readonly 轴体颜色字典: Readonly<Record<string, number>>;
  readonly toastOptions: DirectToast['options'];

  getCurrentDevice(): Device;
  lightEffectInUse(device: Device, light: LightName): LightEffect | undefined;
  /** Why it takes no colour. */
  refusalOfLightColour(device: Device, light: LightName): string | undefined;
  chooseLightColour(device: Device, light: LightName, colour: Partial<LightEffect>): void;
  paintSelectedKeys(colour: number): void;
}

/** Those of the page, from `showPage` on. */
export let surroundings: Surroundings;

export function surroundWith(given: Surroundings): void {
  surroundings = given;
}
