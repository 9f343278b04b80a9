import {
  type MacroEvent,
  macroListToUiMacroEventList,
  macroTypeToUiMacroType,
  mouseKeyLabels,
  type UiMacro,
} from '../../../devices';
import { allKeyCodes, KeyCodeConverter } from '../../../keys';

/** The older form of a stored or shared macro: it is read, and never written. */
export interface MacroRecord {
  localId: string | number;
  name?: string;
  value: { macro?: MacroEvent[]; repeatCount?: number; macroType?: string };
}

/**
 * A macro from outside this page: its own storage, the driver service, a shared file. Nothing for what no editor
 * could show or no device could play: one such macro must not take the others with it.
 */
export function readMacro(value: unknown): UiMacro | undefined {
  try {
    const macro = isObject(value) && 'localId' in value ? fromRecord(value as never) : value;
    return isObject(macro) ? checked(macro) : undefined;
  } catch {
    return undefined;
  }
}

const fromRecord = ({ localId, name, value }: MacroRecord) => ({
  id: localId,
  name,
  loopTime: value.repeatCount || 1,
  type: macroTypeToUiMacroType(value.macroType),
  event: macroListToUiMacroEventList(value.macro),
});

type Fields = Record<string, unknown>;

const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

function checked({ id, name = '', loopTime = 1, type, event, ...others }: Fields): UiMacro | undefined {
  const isMacro =
    (typeof id === 'number' || (typeof id === 'string' && id !== '')) &&
    typeof name === 'string' &&
    isWhole(loopTime, 0, 65_535) &&
    ['循环次数', '使用指派按键切换开/关播放', '按下播放'].includes(type as string) &&
    Array.isArray(event) &&
    event.every(isStep);
  // Older macros have numbers as ids.
  return isMacro
    ? ({ ...others, id: String(id), name, delay: 1, loopTime, type, event } as UiMacro)
    : undefined;
}

function isStep(step: unknown): boolean {
  if (!isObject(step)) return false;
  switch (step['type']) {
    case 'keyboard':
      return typeof step['isDown'] === 'boolean' && isKey(step['keyCode']);
    case 'mouse':
      return typeof step['isDown'] === 'boolean' && Object.hasOwn(mouseKeyLabels, String(step['keyCode']));
    case 'delay':
      return isWhole(step['delay'], 0, 65_535);
    case 'position':
      return isWhole(step['x'], -127, 127) && isWhole(step['y'], -127, 127);
    default:
      return step['type'] === 'editing';
  }
}

const isKnownKey = (keyCode: string) =>
  allKeyCodes.includes(keyCode) || KeyCodeConverter.htmlCodeMapHIDCode(keyCode) !== undefined;

/** The recorder takes every key that a browser has a name for, and browsers know more keys than devices. */
const isKey = (keyCode: unknown) =>
  keyCode === undefined ||
  (typeof keyCode === 'string' && (isKnownKey(keyCode) || /^[A-Z]\w{0,39}$/.test(keyCode)));

/** A macro of somebody else is to do what the editor shows. */
export const hasKnownKeys = ({ event }: UiMacro): boolean =>
  event.every((step) => step.type !== 'keyboard' || step.keyCode === undefined || isKnownKey(step.keyCode));

const isWhole = (value: unknown, min: number, max: number) =>
  Number.isInteger(value) && (value as number) >= min && (value as number) <= max;
