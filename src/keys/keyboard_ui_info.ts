import type { KeyboardUiInfo } from '../common';

/** Geometry module of each layout that the data-driven views draw. */
export const keyboardUiInfoModuleNames: Readonly<Record<string, string>> = {};

/** The 104-key board, drawn wherever a layout has no geometry of its own. */
export const defaultKeyboardUiInfoModule = 'keyboard_104_full_keymappings_ui_info';

export async function loadKeyboardUiInfo(_keyLayout: string): Promise<KeyboardUiInfo | undefined> {
  throw new Error('not built yet');
}

/** Geometry by module name, for boards that a page draws whatever layout the model has. */
export async function loadKeyboardUiInfoModule(_name: string): Promise<KeyboardUiInfo | undefined> {
  throw new Error('not built yet');
}
