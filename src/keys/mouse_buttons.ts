import type { KeyActionCell } from './key_action_cells';

/** Ids of mouse buttons and mouse actions; they stand where a key has its key code. */
export enum MouseButton {
  Left = -1000,
  Right = -999,
  Middle = -998,
  Forward = -997,
  Back = -996,
  Dpi = -995,
  WheelForward = -994,
  WheelBack = -993,
  WheelLeft = -992,
  WheelRight = -991,
  Key_1 = -990,
  Key_2 = -989,
  SCROLLUP = -988,
  SCROLLDOWN = -987,
  XUP = -986,
  XDOWN = -985,
  YUP = -984,
  YDOWN = -983,
  AI = -982,
  PRINT_SCREEN = -981,
  WIN_D = -980,
  DPI_INC = -979,
  DPI_DEC = -978,
}

/** Two buttons have no cell. A cell read from a device belongs to the first button that has it. */
export const mouseButtonActionCells: Readonly<Record<number, KeyActionCell>> = {
  [MouseButton.Left]: [1, 0, 240, 0],
  [MouseButton.Right]: [1, 0, 241, 0],
  [MouseButton.Middle]: [1, 0, 242, 0],
  [MouseButton.Forward]: [1, 0, 244, 0],
  [MouseButton.Back]: [1, 0, 243, 0],
  [MouseButton.Dpi]: [20, 0, 0, 0],
  [MouseButton.WheelForward]: [1, 0, 247, 0],
  [MouseButton.WheelBack]: [1, 0, 248, 0],
  [MouseButton.WheelLeft]: [1, 0, 245, 0],
  [MouseButton.WheelRight]: [1, 0, 246, 0],
  [MouseButton.Key_1]: [],
  [MouseButton.Key_2]: [],
  [MouseButton.SCROLLUP]: [1, 0, 245, 1],
  [MouseButton.SCROLLDOWN]: [1, 0, 245, 255],
  [MouseButton.XUP]: [1, 0, 246, 251],
  [MouseButton.XDOWN]: [1, 0, 246, 5],
  [MouseButton.YUP]: [1, 0, 247, 251],
  [MouseButton.YDOWN]: [1, 0, 247, 5],
  [MouseButton.AI]: [0, 227, 225, 114],
  [MouseButton.PRINT_SCREEN]: [0, 0, 70, 0],
  [MouseButton.WIN_D]: [0, 0, 227, 7],
  [MouseButton.DPI_INC]: [20, 0, 1, 0],
  [MouseButton.DPI_DEC]: [20, 0, 2, 0],
} satisfies Record<MouseButton, KeyActionCell>;

/** Text keys, shown as they stand where a language has no text for them. */
export const mouseButtonLabels: Readonly<Record<number, string>> = {
  [MouseButton.Left]: '鼠标左键',
  [MouseButton.Right]: '鼠标右键',
  [MouseButton.Middle]: '鼠标滚轮点击',
  [MouseButton.Forward]: '鼠标前进',
  [MouseButton.Back]: '鼠标后退',
  [MouseButton.Dpi]: 'DPI',
  [MouseButton.WheelForward]: 'WheelForward',
  [MouseButton.WheelBack]: 'WheelBack',
  [MouseButton.WheelLeft]: 'WheelLeft',
  [MouseButton.WheelRight]: 'WheelRight',
  [MouseButton.Key_1]: 'Key_1',
  [MouseButton.Key_2]: 'Key_2',
  [MouseButton.SCROLLUP]: '鼠标滚轮向上',
  [MouseButton.SCROLLDOWN]: '鼠标滚轮向下',
  [MouseButton.XUP]: 'MouseXUP',
  [MouseButton.XDOWN]: 'MouseXDOWN',
  [MouseButton.YUP]: 'MouseYUP',
  [MouseButton.YDOWN]: 'MouseYDOWN',
  [MouseButton.AI]: 'AI Assistant',
  [MouseButton.PRINT_SCREEN]: 'Print Screen',
  [MouseButton.WIN_D]: 'WIN_D',
  [MouseButton.DPI_INC]: 'DPI加',
  [MouseButton.DPI_DEC]: 'DPI减',
} satisfies Record<MouseButton, string>;

/** The buttons that a keyboard key can be given, by their text key, in the order offered. */
export const mouseActionByLabel: Readonly<Record<string, MouseButton>> = {
  鼠标右键: MouseButton.Right,
  鼠标左键: MouseButton.Left,
  鼠标滚轮点击: MouseButton.Middle,
  鼠标滚轮向上: MouseButton.SCROLLUP,
  鼠标滚轮向下: MouseButton.SCROLLDOWN,
  鼠标前进: MouseButton.Forward,
  鼠标后退: MouseButton.Back,
};

export const mouseActionLabels: Readonly<Record<number, string>> = Object.fromEntries(
  Object.entries(mouseActionByLabel).map(([label, button]) => [button, label]),
);
