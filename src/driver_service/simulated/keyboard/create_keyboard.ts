/*
 * Builds the simulated keyboard of a model: loads its board, chooses the older or the newer
 * firmware by the board's base, and wraps it as a Firmware whose calls go to that firmware or to
 * helpers working on its parts. Saving picks the fields listed in kept from each part; loading
 * resets the firmware first and then puts those fields back.
 */
import { getSupportDevById } from '../../../catalogue';
import type { BoardData } from '../../../devices/models/board';
import type { Firmware, Housing } from '../firmware';
import { OlderKeyboardFirmware } from '../older_keyboard/older_keyboard_firmware';
import { unitsPerMillimetre } from './board';
import { toldPrecision, variantCommands } from './chip_variants';
import { drawKeyboard } from './draw_keyboard';
import { boardOf, factoryKeysOf } from './factory_keys';
import { KeyboardFirmware } from './keyboard_firmware';
import type { KeyboardParts } from './keyboard_parts';
import { keyboardState, keyState } from './keyboard_state';
import { changeByOwnKeys, type OwnKeyChange } from './own_keys';
import { wearKeyboard } from './wear_keyboard';

const USUAL_VERSION = 0x400;
/** Of the older protocols. Later magnetic firmware would be taken for one that counts travel more finely. */
const usualOlderVersions: Record<string, number> = {
  CommonKbYc500: 0x205,
  CommonKbYc500ReportRate: USUAL_VERSION,
};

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
  screen: ['pictures', 'animations', 'language'],
} as const;
const parts = Object.keys(kept) as (keyof typeof kept)[];

export async function createKeyboard(housing: Housing): Promise<Firmware> {
  const data = await boardOf(housing.modelId);
  const firmware = firmwareOf(data, housing);
  const { factoryKeys } = firmware.board;

  function positionOf(key: string): number {
    const found = factoryKeys.names.indexOf(key);
    // Positions without a key have an empty name, so an empty key would match the first gap if it
    // were not refused here.
    if (!key || found < 0) throw new Error(`The keyboard has no key ${key}`);
    return found;
  }
  // Takes the values without copying, so a saved object shares its arrays with the running
  // firmware. Object.entries sees only own enumerable fields: a private field or a getter of the
  // class could not be kept this way.
  const keptOf = (part: keyof typeof kept) =>
    Object.entries(firmware[part]).filter(([field]) => (kept[part] as readonly string[]).includes(field));

  return {
    receive: (report) => firmware.receive(report),
    answer: () => firmware.answer(),
    state: () => keyboardState(firmware),
    key: (name) => keyState(firmware, positionOf(name)),
    press: (name, millimetres) => firmware.magnetic.press(positionOf(name), millimetres),
    ownKeys: (change) => changeByOwnKeys(firmware, change as OwnKeyChange),
    wear: () => wearKeyboard(firmware),
    draw: (draw) => drawKeyboard(firmware, draw),
    memory: {
      format: 5,
      save: () => ({
        ...Object.fromEntries(parts.map((part) => [part, Object.fromEntries(keptOf(part))])),
        units: unitsPerMillimetre(firmware.board),
      }),
      load(saved) {
        const { units, ...memory } = saved as Record<string, object> & { units: number };
        // With it goes what was begun and not finished.
        firmware.reset();
        // New firmware that counts travels in other steps would take them for others.
        const isReadable = units === unitsPerMillimetre(firmware.board);
        // A part missing from the saved memory stays as the reset left it, since Object.assign
        // ignores undefined. So does the magnetic part when the units differ, for example saved at
        // 100 a millimetre and loaded at 200.
        for (const part of parts) {
          if (part !== 'magnetic' || isReadable) Object.assign(firmware[part], memory[part]);
        }
      },
    },
  };
}

function firmwareOf(data: BoardData, housing: Housing): KeyboardParts {
  const factoryKeys = factoryKeysOf(data);
  const variant = {
    allColours: data.DAZZLE,
    // A function, since the commands need the parts of a firmware that is built only after this.
    variantCommands: (parts: KeyboardParts) => variantCommands(data, parts),
  };
  const olderVersion = usualOlderVersions[data.base];
  if (olderVersion) {
    const { layer: profiles = 3, magnetism: isMagnetic = false } = getSupportDevById(housing.modelId) ?? {};
    // Version 0 leaves the choice to the firmware. With 0x205 and no radio version, travel counts
    // in tenths of a millimetre; 0x400 gives hundredths.
    const usbVersion = housing.usbVersion || olderVersion;
    return new OlderKeyboardFirmware(
      { ...housing, usbVersion, factoryKeys, profile: 0, profiles, isMagnetic },
      variant,
    );
  }
  const usbVersion = housing.usbVersion || USUAL_VERSION;
  return new KeyboardFirmware(
    { ...housing, ...toldPrecision(data), usbVersion, factoryKeys, profile: 0 },
    variant,
  );
}
