import { deserialize, serialize } from 'node:v8';
import type { KeyboardFirmware } from './keyboard_firmware';

/** What a keyboard keeps without power. */
function memoryOf({
  board,
  settings,
  keys,
  fnKeys,
  macros,
  magnetic,
  lights,
  lightPictures,
  screen,
}: KeyboardFirmware) {
  return [
    { of: board, keeps: { profile: board.profile } },
    { of: settings, keeps: { values: settings.values } },
    { of: keys, keeps: { layers: keys.layers } },
    { of: fnKeys, keeps: { layers: fnKeys.layers } },
    { of: macros, keeps: { slots: macros.slots } },
    { of: magnetic, keeps: { profiles: magnetic.profiles } },
    { of: lights, keeps: { main: lights.main, side: lights.side } },
    {
      of: lightPictures,
      keeps: { pictures: lightPictures.pictures, animation: lightPictures.animation },
    },
    { of: screen, keeps: { pictures: screen.pictures, language: screen.language } },
  ];
}

export function saveMemory(firmware: KeyboardFirmware): Buffer {
  return serialize(memoryOf(firmware).map(({ keeps }) => keeps));
}

export function loadMemory(firmware: KeyboardFirmware, saved: Uint8Array): void {
  const kept: object[] = deserialize(saved);
  memoryOf(firmware).forEach(({ of }, at) => {
    Object.assign(of, kept[at]);
  });
}
