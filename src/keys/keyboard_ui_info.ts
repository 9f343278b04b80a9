import { type KeyboardUiInfo, loadKeyboardUiInfoModule } from '../common';
import { drawForm } from './form_boards';
import { KeyLayout, modelLayouts } from './key_layout';

const moduleOf = (member: string) =>
  `keyboard_${member.replace(/^(Common|Special)/, '').toLowerCase()}_keymappings_ui_info`;

/** The geometry module of each layout that the data-driven views draw. */
export const keyboardUiInfoModuleNames: Readonly<Record<string, string>> = {
  ...Object.fromEntries(Object.entries(modelLayouts).map(([member, layout]) => [layout, moduleOf(member)])),
  [KeyLayout.Special33]: 'keyboard_33_left_half_knob_keymappings_ui_info',
  [KeyLayout.Common97]: 'keyboard_97_knob_keymappings_ui_info',
};

/** The layout's board, or nothing; whoever asks then draws another picture. */
export async function loadKeyboardUiInfo(keyLayout: string): Promise<KeyboardUiInfo | undefined> {
  const name = keyboardUiInfoModuleNames[keyLayout];
  return name === undefined ? drawForm(keyLayout) : loadKeyboardUiInfoModule(name);
}
