import { deserialize, serialize } from 'node:v8';
import type { KeyboardFirmware } from './keyboard_firmware';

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

export function saveMemory(firmware: KeyboardFirmware): Buffer {
  const fieldsOf = (part: keyof typeof kept) => {
    const fields = Object.entries(firmware[part]).filter(([field]) =>
      (kept[part] as readonly string[]).includes(field),
    );
    return Object.fromEntries(fields);
  };
  return serialize(Object.fromEntries(parts.map((part) => [part, fieldsOf(part)])));
}

/** A memory that cannot be read, such as that of a newer Node, leaves the keyboard as the factory made it. */
export function loadMemory(firmware: KeyboardFirmware, saved: Uint8Array): void {
  let memory: Record<string, object>;
  try {
    memory = deserialize(saved);
  } catch {
    return;
  }
  for (const part of parts) Object.assign(firmware[part], memory[part]);
}
