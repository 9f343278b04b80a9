/*
 * Holds three empty label maps and a table that pairs mouse button labels with their ids in both
 * directions.
 */
import type { KeyLabelMap } from './key_labels';
import { MouseButton } from './mouse_buttons';

export const keyShiftLabels: KeyLabelMap = {};
export const keyNameLabels: KeyLabelMap = {};
export const keyNameLabelsMac: KeyLabelMap = {};

/** Mouse buttons that a key can be given, by their label. */
export const mouseActionByLabel: Readonly<Record<string, MouseButton>> = {
  鼠标右键: MouseButton.Right,
  鼠标左键: MouseButton.Left,
  鼠标滚轮点击: MouseButton.Middle,
  鼠标滚轮向上: MouseButton.SCROLLUP,
  鼠标滚轮向下: MouseButton.SCROLLDOWN,
  鼠标前进: MouseButton.Forward,
  鼠标后退: MouseButton.Back,
};

/**
 * Derived from the table above, so both directions agree: `MouseButton.Right`, -999, leads back to
 * 鼠标右键.
 */
export const mouseActionLabels: Readonly<Record<number, string>> = Object.fromEntries(
  Object.entries(mouseActionByLabel).map(([label, button]) => [button, label]),
);
