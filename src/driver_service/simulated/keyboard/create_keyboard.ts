import type { Firmware, Housing } from '../firmware';
import { loadFactoryKeys } from './factory_keys';
import { KeyboardFirmware } from './keyboard_firmware';
import { keyboardState, keyState } from './keyboard_state';
import { changeByOwnKeys, type OwnKeyChange } from './own_keys';

/** The fields that a keyboard keeps without power, by the part of the firmware that holds them. */
const kept = {
  board: ['profile'],
  settings: ['values'],
  keys: ['layers'],
  fnKeys: ['layers'],
  macros: ['slots'],
  magnetic: ['profiles'],
  lights: ['main', 'side'],
  lightPictures: ['pictures', 'animation'],
  screen: ['pictures', 'language'],
} as const;
const parts = Object.keys(kept) as (keyof typeof kept)[];

export async function createKeyboard(housing: Housing): Promise<Firmware> {
  const factoryKeys = await loadFactoryKeys(housing.modelId);
  const firmware = new KeyboardFirmware({ ...housing, factoryKeys, profile: 0 });

  function positionOf(key: string): number {
    const found = factoryKeys.names.indexOf(key);
    if (!key || found < 0) throw new Error(`The keyboard has no key ${key}`);
    return found;
  }
  const keptOf = (part: keyof typeof kept) =>
    Object.entries(firmware[part]).filter(([field]) => (kept[part] as readonly string[]).includes(field));

  return {
    receive: (report) => firmware.receive(report),
    answer: () => firmware.answer(),
    state: () => keyboardState(firmware),
    key: (name) => keyState(firmware, positionOf(name)),
    press: (name, millimetres) => firmware.magnetic.press(positionOf(name), millimetres),
    ownKeys: (change) => changeByOwnKeys(firmware, change as OwnKeyChange),
    memory: {
      format: 2,
      save: () => Object.fromEntries(parts.map((part) => [part, Object.fromEntries(keptOf(part))])),
      load(saved) {
        for (const part of parts) Object.assign(firmware[part], (saved as Record<string, object>)[part]);
      },
    },
  };
}
