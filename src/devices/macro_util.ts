import type { MacroEvent, MacroType } from './types';

const notBuilt = (): never => {
  throw new Error('not built yet');
};

export type UiMacroType = '循环次数' | '使用指派按键切换开/关播放' | '按下播放';

export type MouseKey = 'mouse_left' | 'mouse_middle' | 'mouse_right' | 'mouse_back' | 'mouse_forward';

/** One step of a macro as the editor shows it. */
export type UiMacroEvent =
  | { type: 'keyboard'; keyCode: string; isDown: boolean }
  | { type: 'mouse'; keyCode: string; isDown: boolean }
  | { type: 'delay'; delay: number }
  | { type: 'position'; x: number; y: number }
  /** Stands where the editor waits for a key or button. */
  | { type: 'editing'; action: 'keyboard' | 'mouse' };

export interface UiMacro {
  id: string;
  name: string;
  delay: number;
  loopTime: number;
  type: UiMacroType;
  event: UiMacroEvent[];
}

export interface RecordedInput {
  type: 'keyboard' | 'mouse';
  delay: number | undefined;
  isDown: boolean;
  code: string | undefined;
}

/** Text keys of the mouse buttons that a macro can hold. */
export const mouseKeyLabels = {} as Readonly<Record<MouseKey, string>>;

export const MacroUtil = {
  mouseEventButtonToMouseKey: (_button: number): MouseKey | undefined => notBuilt(),
  getEvent: (
    _event: KeyboardEvent | MouseEvent,
    _action: 'down' | 'up',
    _previousTimeStamp: number,
  ): RecordedInput => notBuilt(),
  checkUiMacroListIsFull: (_events: readonly UiMacroEvent[]): boolean => notBuilt(),
  checkIsSharedMacroLengthFull: (_events: readonly MacroEvent[]): boolean => notBuilt(),
  uiMacroEventListToMacroList: (_events: readonly UiMacroEvent[]): MacroEvent[] => notBuilt(),
  uiMacroTypeToMacroType: (_type: string): MacroType | undefined => notBuilt(),
  macroEventToByte: (_event: MacroEvent, _delay: MacroEvent): number[] => notBuilt(),
};

export function macroListToUiMacroEventList(_events?: readonly MacroEvent[]): UiMacroEvent[] {
  return notBuilt();
}

export function macroTypeToUiMacroType(_type?: string): UiMacroType {
  return notBuilt();
}
