/*
 * Holds the shared building blocks from which catalogue rows put together their capabilities:
 * sleep times, travel limits, switch lists and key sets. Small helpers build the ranges once, and
 * the exported tables combine them under short names. Many entries point to the same range
 * objects, so a range changed in place at run time would change for each model that uses it.
 * Editing a constant here likewise reaches all the entries built from it.
 */
import { KeyCodeConverter } from '../keys';
import type { DeviceCapabilities, SleepCapability, TravelLimits } from './catalogue_row';

/** Labels of the picture slots of a display. */
export const slots = ['1', '2', '3', '4', '5'];

/**
 * The order carries meaning: left turn, press, right turn, as `knobKeyCodes` expects.
 */
export const volumeKnob = ['AudioVolumeDown', 'AudioVolumeMute', 'AudioVolumeUp'];

/**
 * Takes names parted by exactly one space; a doubled space would look up an empty name. Repeated
 * names collapse in the set. The result type admits undefined for a name without a HID code, so
 * readers must not take each member for a number.
 */
export const keyCodes = (ids: string): Set<number | undefined> =>
  new Set(ids.split(' ').map((id) => KeyCodeConverter.htmlCodeMapHIDCode(id)));

/**
 * In seconds: 18 × 3600.
 */
const eighteenHours = 64800;
/**
 * The upper bound comes first and the lower one may be left out: `upTo(3600, 10)` gives 10 to
 * 3600, `upTo(3600)` gives 0 to 3600.
 */
const upTo = (max: number, min = 0) => ({ min, max });
/**
 * Without a deep range the `deep` key is left out altogether and not set to undefined, in keeping
 * with the rule that a missing field is absent.
 */
const timers = (sleep: SleepCapability['sleep'], deep?: SleepCapability['sleep']): SleepCapability =>
  deep ? { sleep, deep } : { sleep };
/**
 * Receiver and Bluetooth get the very same object, not two copies.
 */
const both = (sleep: SleepCapability): Pick<DeviceCapabilities, 'sleep24' | 'sleepBT'> => ({
  sleep24: sleep,
  sleepBT: sleep,
});

/**
 * From here the ranges build on each other: `long` runs from 0 to 64800 and `longDeep` from 10 to
 * 64800. The two below only add a default, 7200 s for sleep and 1800 s for deep sleep, so a change
 * to the bounds carries over to them.
 */
const long = upTo(eighteenHours);
const longDeep = upTo(eighteenHours, 10);
const twoHours = { ...long, default: 7200 };
const halfAnHour = { ...longDeep, default: 1800 };

/** Sleep times in seconds for the receiver and for Bluetooth. */
export const sleeps = {
  hours: { sleep24: timers(long), sleepBT: timers(long, longDeep) },
  hoursDefault: { sleep24: timers(twoHours), sleepBT: timers(twoHours, halfAnHour) },
  hoursDeep24: both(timers(long, longDeep)),
  oneHour: { sleep24: timers(upTo(3600)), sleepBT: timers(upTo(3600), longDeep) },
  oneHourDeep: { sleep24: timers(upTo(3600)), sleepBT: timers(upTo(3600), upTo(3600, 10)) },
  deepBoth: both(timers(long, longDeep)),
  deepBothDefault: both(timers(twoHours, halfAnHour)),
  noDeep: both(timers(long)),
  tenMinutes: {
    sleep24: timers(upTo(eighteenHours, 600)),
    sleepBT: timers(upTo(eighteenHours, 600), upTo(eighteenHours, 600)),
  },
  minutesLong: both(timers(upTo(eighteenHours, 60), upTo(eighteenHours, 60))),
  minutesToHour: both(timers(upTo(3600, 60), upTo(3600, 60))),
  minutesDeepTwoHours: both(timers(upTo(3600, 60), upTo(7200, 60))),
  minutesNoDeep: both(timers(upTo(3600, 60))),
  hourDeepTen: both(timers(upTo(3600, 60), upTo(3600, 600))),
};

/**
 * Millimetres, in steps of a hundredth; several of the limits below share this one object for both
 * press and lift.
 */
const fine = { min: 0.01, max: 2, step: 0.01 };
/**
 * Called without a step, it leaves the `step` key out, so the reader of the limits has to choose
 * one; `tenths(0.1)` gives 0.1 to 2 in steps of 0.1. A step of 0 counts as none.
 */
const tenths = (step?: number) => (step ? { min: 0.1, max: 2, step } : { min: 0.1, max: 2 });

/** Limits in millimetres, by what sets them apart. */
export const travels = {
  deadzoneHalf: { deadzone: { min: 0, max: 0.5 } },
  deadzoneFine: { deadzone: { min: 0, max: 1, step: 0.01, default: 0 } },
  to3_3: {
    travel: { min: 0.1, max: 3.3, step: 0.01 },
    deadzone: { min: 0, max: 1, step: 0.01 },
    firePress: fine,
    fireLift: fine,
  },
  to3_3plain: {
    travel: { min: 0.1, max: 3.3, step: 0.01 },
    deadzone: { min: 0, max: 1, step: 0.01, default: 0.3 },
  },
  to3_4: {
    travel: { min: 0.1, max: 3.4 },
    deadzone: { min: 0, max: 1, default: 0.3 },
    firePress: fine,
    fireLift: fine,
  },
  rapidTo2_5: {
    travel: { min: 0.1, max: 3.4, step: 0.01, default: 2.5 },
    deadzone: { min: 0, max: 1, step: 0.01, default: 0.3 },
    firePress: { min: 0.01, max: 2.5, step: 0.01, default: 1.5 },
    fireLift: { min: 0.01, max: 2.5, step: 0.01, default: 1.5 },
  },
  to3_5: { travel: { min: 0.1, max: 3.5, step: 0.01 } },
  to3_5coarse: {
    travel: { min: 0.1, max: 3.5, step: 0.02 },
    deadzone: { min: 0, max: 1, step: 0.02, default: 0.3 },
    firePress: fine,
    fireLift: fine,
  },
  to3_7: { travel: { min: 0.1, max: 3.7 }, deadzone: { min: 0.1, max: 3.7, default: 3.4 } },
  to4: {
    travel: { min: 0.1, max: 4, step: 0.02 },
    deadzone: { min: 0, max: 1, step: 0.02, default: 0.3 },
    firePress: { min: 0.01, max: 2 },
    fireLift: { min: 0.01, max: 2 },
  },
  fireOnly: { firePress: { min: 0.1, max: 2.5 }, fireLift: { min: 0.1, max: 2.5 } },
  tenth20: {
    travel: { min: 0.1, max: 3.3, step: 0.05 },
    deadzone: { min: 0, max: 1, step: 0.05, default: 0.3 },
    firePress: tenths(),
    fireLift: tenths(),
  },
  tenth: {
    travel: { min: 0.1, max: 3.3, step: 0.1 },
    deadzone: { min: 0, max: 1, step: 0.1, default: 0.3 },
    firePress: tenths(0.1),
    fireLift: tenths(0.1),
  },
} satisfies Record<string, TravelLimits>;

/**
 * The base of four lists below. The longer ones spread it into arrays of their own and add one
 * name at the end, which is therefore offered last. A name added here appears in all four, and its
 * place in the list is its place in the offer.
 */
const eight = ['高特', '磁玉定制', '磁玉pro', '磁玉dedira', '天王', '天王SE', '万磁王', '万磁王pro'];

/** A family of models that name their switches in their own way. */
export const 踏浪客KUV68: DeviceCapabilities = {
  hasQuickKeybindings: true,
  switchDisplayText: {
    高特: '高特',
    磁玉定制: '磁玉定制',
    磁玉pro: '磁玉pro',
    磁玉dedira: '磁玉dedira',
    天王: '天王电竞',
    天王SE: '天王SE',
    万磁王: '万磁Dedira',
    万磁王pro: '万磁PRO',
    机械轴: '机械轴',
    磁神轴: '磁神轴',
    冰玉: '冰玉',
    凯华D30D32: '凯华D30D32',
    赤霄轴: '赤霄轴',
  },
};

/** Magnetic switches that a model takes. */
export const switches = {
  eight,
  eightMagPole: [...eight, '磁极'],
  eightMechanical: [...eight, '机械轴'],
  eightShen: [...eight, '磁神轴'],
  brands: ['磁稻', '新秀', '兵王', '水瓶座', '磁粉'],
  three1: ['天王', '万磁王', '科泰'],
  three2: ['高特', '磁玉pro', '万磁王'],
  three3: ['磁玉pro', '磁神轴', '青花'],
  five1: ['磁玉pro', '万磁王', '磁白轴', '万磁王pro', '桃晶'],
  five2: ['磁玉pro', '磁神轴', '万磁王', '青花', '机械轴'],
  seven: ['磁白轴', '高特', '磁玉', '磁玉pro', '磁玉dedira', '天王', '万磁王'],
  vornelSix: ['Vornel魔晶磁轴', '磁玉', '磁玉pro', '磁玉dedira', '天王', '万磁王'],
  vornelSeven: ['Vornel魔晶磁轴', '磁玉', '磁玉pro', '磁玉dedira', '天王', '万磁王', '机械轴'],
  cafeSix: ['高特', '磁玉', '磁玉pro', '天王', '万磁王', '凯华轴'],
  cafeSeven: ['高特', '磁玉pro', '天王', '万磁王', '灭霸轴', '赤霄轴', '禾金'],
  cafeNorthPole: ['高特', '磁玉', '磁玉pro', '天王', '万磁王', '海木北极轴'],
};
