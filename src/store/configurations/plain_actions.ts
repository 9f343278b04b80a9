import { deepEqual } from '../../common';
import {
  KeyActionCodec,
  type KeyConfig,
  type KeyIdentity,
  type MacroEvent,
  MacroUtil,
  macroListToUiMacroEventList,
} from '../../devices';
import {
  functionKeyActionCells,
  type KeyActionCell,
  KeyCodeConverter,
  MouseButton,
  mouseButtonActionCells,
} from '../../keys';
import { heldForEver } from '../editors/macros/steps';

/** Far more than a device could play: of a shorter one the user is told that it is too long. */
const mostMacroEvents = 2000;
/** As many as a mouse has. */
const recoilTables = 16;

/**
 * A record may have a name for the pages and a cell for the device. Right is one that does what its name says, to the
 * key that the pages take it for.
 */
export function isNamedRight(config: KeyConfig): boolean {
  if (!isUsualName(config)) return false;
  switch (config.type) {
    case 'combo': {
      const { key, original } = config;
      return key <= 0xff || key === original || KeyCodeConverter.hidCodeMapHtmlCode(key) !== undefined;
    }
    case 'ConfigFunction': {
      const { key, value } = config;
      // Its cell has the key, the pause and the times as well.
      if (key === '火力') return value?.[0] === 11 && value.every((byte) => byte > 0);
      return (
        hasCell(functionKeyActionCells, key) && (!value || deepEqual(value, functionKeyActionCells[key]))
      );
    }
    case 'ConfigMouse':
      if (config.value) return config.key === undefined && config.value[0] === 1;
      return hasCell(mouseButtonActionCells, String(config.key));
    case 'ConfigMacro':
      return isPlainMacro(config.macro);
    case 'ConfigControlRecoil':
      return config.gunIndex < recoilTables;
    case 'ConfigSnap':
    case 'ConfigMDS':
      return config.keyCode === config.original;
    default:
      return true;
  }
}

/** Some names stand in the tables without one. */
const hasCell = (cells: Readonly<Record<string, KeyActionCell>>, name: string) =>
  Object.hasOwn(cells, name) && cells[name]!.length === 4;

/**
 * A cell can be written as several numbers, and devices find their keys by any. Under another one a record would slip
 * past everybody who asks what a key does.
 */
const isUsualName = ({ original }: KeyIdentity) =>
  original === MouseButton.PRINT_SCREEN ||
  KeyActionCodec.matrixToHid(KeyActionCodec.hidToMatrix(original)) === original;

/** It has steps, all of them as the macro editor would show them, and lets go of every key. */
function isPlainMacro(events: MacroEvent[]): boolean {
  if (events.length === 0 || events.length > mostMacroEvents) return false;
  const steps = macroListToUiMacroEventList(events);
  return deepEqual(MacroUtil.uiMacroEventListToMacroList(steps), events) && heldForEver(steps).length === 0;
}
