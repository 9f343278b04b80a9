import { deflateRaw, inflateAuto } from '../../common';
import type { KeyConfig, KeyIdentity, MacroEvent, MagnetismMode } from '../../devices';
import type { SessionUser } from '../../driver_link';

/** A saved configuration: what the keys of one layer do, with their travels. */
export interface ConfigRecord {
  localId?: string;
  serverId?: number;
  name?: string;
  dpi?: unknown;
  /** Hz */
  reportRate?: number;
  /** Sub-layer 0, with the first actions of advanced keys. */
  value?: KeyConfig[];
  /** By sub-layer. */
  configValuesForAllSonProfiles?: KeyConfig[][];
  magnetismModes?: MagnetismMode[];
  /** The device that it was saved from. */
  deviceType?: { company: string; id: number; displayName: string; name: string };
  fn?: boolean;
  isShared?: boolean;
  hasUpload?: boolean;
  needDelete?: boolean;
  /** Whoever shares it shares this too: nothing more of the user belongs here. */
  user?: Pick<SessionUser, 'id' | 'name'>;
  category?: string;
}

/** Far above any layer. */
const mostInflatedBytes = 4 * 1024 * 1024;

export const encodeConfigRecord = (record: ConfigRecord): Promise<Uint8Array> =>
  deflateRaw(new TextEncoder().encode(JSON.stringify(record)));

/**
 * Configurations come from other computers and programs too. Nothing for one that no device could take: half of it
 * would do more harm than none. Plain JSON is read as well.
 */
export async function decodeConfigRecord(bytes: Uint8Array): Promise<ConfigRecord | undefined> {
  const inflated = await inflateAuto(bytes, mostInflatedBytes);
  try {
    const value = parse(new TextDecoder().decode(inflated?.length ? inflated : bytes));
    return isObject(value) && isRecord(value) ? (value as ConfigRecord) : undefined;
  } catch {
    return undefined;
  }
}

/** Some programs write null for what is not there. */
const parse = (text: string): unknown =>
  JSON.parse(text, function (this: unknown, _, value: unknown) {
    return value === null && !Array.isArray(this) ? undefined : value;
  });

type Fields = Record<string, unknown>;
type Test = (value: unknown) => boolean;

const isObject = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const isText: Test = (value) => typeof value === 'string';
const isFlag: Test = (value) => typeof value === 'boolean';
const whole =
  (min: number, max: number): Test =>
  (value) =>
    Number.isInteger(value) && (value as number) >= min && (value as number) <= max;
const isByte = whole(0, 0xff);
const isShort = whole(0, 0xffff);
/** Mouse buttons have numbers below zero. */
const isCode = whole(-0xffff, 0xffff_ffff);
const isStep = whole(-127, 127);
/** mm; no switch is deeper. */
const isDistance: Test = (value) => typeof value === 'number' && value >= 0 && value <= 10;
const oneOf =
  (...values: unknown[]): Test =>
  (value) =>
    values.includes(value);
const maybe =
  (test: Test): Test =>
  (value) =>
    value === undefined || test(value);
const listOf =
  (test: Test): Test =>
  (value) =>
    Array.isArray(value) && value.every(test);
const isCell: Test = (value) => listOf(isByte)(value) && (value as unknown[]).length === 4;
const fits = (value: Fields, fields: Record<string, Test>) =>
  Object.entries(fields).every(([name, test]) => test(value[name]));

const eventFields: Record<MacroEvent['type'], Record<string, Test>> = {
  keyboard: { action: oneOf('down', 'up'), value: isByte },
  mouse_button: { action: oneOf('down', 'up'), value: isCode },
  mouse_move: { dx: isStep, dy: isStep },
  delay: { value: isShort },
};

const functionFields: Record<KeyConfig['type'], Record<string, Test>> = {
  forbidden: {},
  combo: { skey: isByte, key: whole(0, 0xffff_ffff), key2: isByte },
  ConfigMouse: { key: maybe(isCode), value: maybe(isCell) },
  ConfigFunction: { key: isText, value: maybe(isCell) },
  ConfigUnknown: { value: isCell },
  ConfigGamepad: { key: isText },
  ConfigMacro: {
    macro: (value) => listOf((event) => isOfKind(event, eventFields))(value),
    macroType: oneOf('repeat_times', 'on_off', 'touch_repeat'),
    repeatCount: isShort,
    macroIndex: maybe(isByte),
  },
  ConfigSnap: { number: isByte, keyCode: isCode },
  ConfigMDS: { number: isByte, keyCode: isCode },
  ConfigMT: { keyCode: isByte, keyCode2: isByte, time: whole(0, 2550) },
  ConfigControlRecoil: {
    method: oneOf('normal', 'switch_keep', 'switch_toggle'),
    gunIndex: isByte,
    bulletCount: isShort,
    bulletValue: listOf(isCode),
  },
};

function isOfKind(value: unknown, kinds: Readonly<Record<string, Record<string, Test>>>): boolean {
  if (!isObject(value)) return false;
  const type = value['type'];
  return typeof type === 'string' && Object.hasOwn(kinds, type) && fits(value, kinds[type]!);
}

const keyFields = { original: isCode, index: isByte };
const isFunction: Test = (value) => isOfKind(value, functionFields) && fits(value as Fields, keyFields);

const modeFields: Record<string, Test> = {
  ...keyFields,
  mode: oneOf('normal'),
  option: oneOf('normal', 'dks', 'mt', 'tgl_hold', 'tgl_dots', 'snap'),
  fire: maybe(isFlag),
  firePressTravel: maybe(isDistance),
  fireLiftTravel: maybe(isDistance),
  轴体: maybe(isText),
  travel: maybe(isDistance),
  liftTravel: maybe(isDistance),
  deadZoneTravel: maybe(isDistance),
  topDeadZoneTravel: maybe(isDistance),
  dynamicTravel: maybe(isDistance),
  triggerModes: maybe(listOf(isByte)),
  mt_time: maybe(isShort),
  bindKeyOriginal: maybe(isCode),
  bindKeyIndex: maybe(isByte),
};

/** What keys do, from wherever it was read. */
export const areKeyConfigs = listOf(isFunction);
export const areMagnetismModes = listOf((mode) => isObject(mode) && fits(mode, modeFields));

/** Of two records for one key some would look at the first, and others at the last. */
const oneForEachKey =
  (test: Test): Test =>
  (value) => {
    if (!test(value)) return false;
    const keys = (value as KeyIdentity[]).map(({ original, index }) => `${original} ${index}`);
    return new Set(keys).size === keys.length;
  };

const isRecord = (value: Fields): boolean =>
  fits(value, {
    reportRate: maybe(isShort),
    value: maybe(oneForEachKey(areKeyConfigs)),
    configValuesForAllSonProfiles: maybe(listOf(oneForEachKey(areKeyConfigs))),
    magnetismModes: maybe(oneForEachKey(areMagnetismModes)),
    fn: maybe(isFlag),
  });
