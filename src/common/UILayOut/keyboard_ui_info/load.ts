import type { KeyboardUiInfo } from './types';

/** The 104-key board, drawn wherever a layout has no geometry of its own. */
export const defaultKeyboardUiInfoModule = 'keyboard_104_full_keymappings_ui_info';

async function importGeometry(name: string): Promise<KeyboardUiInfo | undefined> {
  const model = /^keyboard_(\w+)_keymappings_ui_info$/.exec(name)?.[1];
  // The bundler finds the modules by this pattern.
  const module = await import(`./keyboard_${model}_keymappings_ui_info.ts`);
  return module[name];
}

/** The board of a module of this folder. Gives nothing when there is none, since pages then draw another picture. */
export async function loadKeyboardUiInfoModule(name: string): Promise<KeyboardUiInfo | undefined> {
  try {
    return (await importGeometry(name)) ?? (await importGeometry(defaultKeyboardUiInfoModule));
  } catch {
    return undefined;
  }
}
