import { KeyCodeConverter, MouseButton, mouseButtonActionCells } from '../keys';
import { lowHigh } from './little_endian';
import type { MacroEvent, MacroType } from './types';

export type UiMacroType = '循环次数' | '使用指派按键切换开/关播放' | '按下播放';

export type MouseKey = 'mouse_left' | 'mouse_middle' | 'mouse_right' | 'mouse_back' | 'mouse_forward';

/** One step of a macro as the editor shows it. */
export type UiMacroEvent =
  /** A key of a shared macro that this program does not know has no `keyCode`. */
  | { type: 'keyboard'; keyCode?: string; isDown: boolean }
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

/** A key or button that was pressed or released while a macro is recorded. */
export interface RecordedInput {
  type: 'keyboard' | 'mouse';
  /** Milliseconds since the input before, absent for the first one. */
  delay: number | undefined;
  isDown: boolean;
  code: string | undefined;
}

/** The mouse buttons that a macro can hold, in the order of the button numbers of mouse events. */
const mouseKeys: readonly { name: MouseKey; button: MouseButton; label: string }[] = [
  { name: 'mouse_left', button: MouseButton.Left, label: '鼠标左键' },
  { name: 'mouse_middle', button: MouseButton.Middle, label: '鼠标滚轮点击' },
  { name: 'mouse_right', button: MouseButton.Right, label: '鼠标右键' },
  { name: 'mouse_back', button: MouseButton.Back, label: '鼠标后退' },
  { name: 'mouse_forward', button: MouseButton.Forward, label: '鼠标前进' },
];

/** Text keys of the mouse buttons that a macro can hold. */
export const mouseKeyLabels = Object.fromEntries(
  mouseKeys.map(({ name, label }) => [name, label]),
) as Readonly<Record<MouseKey, string>>;

const playModes: readonly { ui: UiMacroType; device: MacroType }[] = [
  { ui: '循环次数', device: 'repeat_times' },
  { ui: '使用指派按键切换开/关播放', device: 'on_off' },
  { ui: '按下播放', device: 'touch_repeat' },
];

/** Of the keys that have a byte of their own in a device's macro. */
export const [firstUsage, lastUsage] = [4, 239] as const;

const longestDelay = 65_535;
const fitsOneByte = (delay: number) => delay >= 1 && delay <= 127;

/** Bytes that an event takes in a device, its delay counted as an event of its own. */
function sizeOf(event: UiMacroEvent | MacroEvent): number {
  switch (event.type) {
    case 'keyboard':
    case 'mouse':
    case 'mouse_button':
      return 1;
    case 'position':
    case 'mouse_move':
      return 3;
    case 'delay':
      return fitsOneByte('delay' in event ? event.delay : event.value) ? 1 : 3;
    default:
      return 0;
  }
}

/** What a macro may grow to while it is recorded. */
export const recordedMacroCapacity = 248;

const totalSize = (events: readonly (UiMacroEvent | MacroEvent)[]): number =>
  events.reduce((total, event) => total + sizeOf(event), 0);

const actionOf = (isDown: boolean) => (isDown ? 'down' : 'up');

function toMacroEvent(event: UiMacroEvent): MacroEvent | undefined {
  switch (event.type) {
    case 'keyboard': {
      const code = event.keyCode === undefined ? 0 : KeyCodeConverter.htmlCodeMapHIDCode(event.keyCode);
      return { type: 'keyboard', action: actionOf(event.isDown), value: code ?? 0 };
    }
    case 'mouse': {
      const button = mouseKeys.find(({ name }) => name === event.keyCode)?.button ?? MouseButton.Left;
      return { type: 'mouse_button', action: actionOf(event.isDown), value: button };
    }
    case 'delay':
      return { type: 'delay', value: event.delay };
    case 'position':
      return { type: 'mouse_move', dx: event.x, dy: event.y };
    default:
      return undefined;
  }
}

function toUiMacroEvent(event: MacroEvent): UiMacroEvent {
  switch (event.type) {
    case 'keyboard': {
      const keyCode = KeyCodeConverter.hidCodeMapHtmlCode(event.value);
      return {
        type: 'keyboard',
        ...(keyCode !== undefined && { keyCode }),
        isDown: event.action === 'down',
      };
    }
    case 'mouse_button': {
      const keyCode = mouseKeys.find(({ button }) => button === event.value)?.name ?? 'mouse_left';
      return { type: 'mouse', keyCode, isDown: event.action === 'down' };
    }
    case 'mouse_move':
      return { type: 'position', x: event.dx, y: event.dy };
    case 'delay':
      return { type: 'delay', delay: event.value };
    default:
      throw new Error(`Unknown macro event type: ${(event as { type: unknown }).type}`);
  }
}

export const MacroUtil = {
  mouseEventButtonToMouseKey: (button: number): MouseKey | undefined => mouseKeys[button]?.name,

  getEvent(
    event: KeyboardEvent | MouseEvent,
    action: 'down' | 'up',
    previousTimeStamp: number,
  ): RecordedInput {
    const elapsed = Math.round(event.timeStamp) - previousTimeStamp;
    return {
      ...('code' in event
        ? { type: 'keyboard', code: event.code }
        : { type: 'mouse', code: MacroUtil.mouseEventButtonToMouseKey(event.button) }),
      delay: previousTimeStamp === 0 ? undefined : Math.min(elapsed, longestDelay),
      isDown: action === 'down',
    };
  },

  /** Devices know the keys of an ordinary keyboard: a media key would play nothing, or another key. */
  isPlayable({ type, code }: Pick<RecordedInput, 'type' | 'code'>): boolean {
    if (type === 'mouse') return code !== undefined;
    const usage = code === undefined ? 0 : (KeyCodeConverter.htmlCodeMapHIDCode(code) ?? 0);
    return usage >= firstUsage && usage <= lastUsage;
  },

  totalSize,
  checkUiMacroListIsFull: (events: readonly UiMacroEvent[]): boolean =>
    totalSize(events) > recordedMacroCapacity,
  checkIsSharedMacroLengthFull: (events: readonly MacroEvent[]): boolean => totalSize(events) > 256,

  uiMacroEventListToMacroList: (events: readonly UiMacroEvent[]): MacroEvent[] =>
    events.map(toMacroEvent).filter((event) => event !== undefined),

  uiMacroTypeToMacroType: (type: string): MacroType | undefined =>
    playModes.find(({ ui }) => ui === type)?.device,

  /** The device bytes of an event with the delay that follows it; none for a delay without an event. */
  macroEventToByte(event: MacroEvent, following: MacroEvent): number[] {
    const delay = following.type === 'delay' ? following.value : 0;
    const isShort = fitsOneByte(delay);
    if (event.type === 'mouse_move') {
      const move = [event.dx & 0xff, event.dy & 0xff];
      return isShort ? [0xf9, delay, ...move] : [0xf9, 0, ...move, ...lowHigh(delay)];
    }
    if (event.type !== 'keyboard' && event.type !== 'mouse_button') return [];
    const code =
      event.type === 'keyboard' ? event.value & 0xff : (mouseButtonActionCells[event.value]?.[2] ?? 0);
    const pressed = event.action === 'down' ? 0x80 : 0;
    return isShort ? [code, pressed + delay] : [code, pressed, ...lowHigh(delay)];
  },
};

export const macroListToUiMacroEventList = (events: readonly MacroEvent[] = []): UiMacroEvent[] =>
  events.map(toUiMacroEvent);

export const macroTypeToUiMacroType = (type?: string): UiMacroType =>
  playModes.find(({ device }) => device === type)?.ui ?? '循环次数';
