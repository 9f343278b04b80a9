/*
 * Lists keyboards in two tables, each row starting from a base object that holds what its family
 * has in common. The base is spread first, so whatever a row names after it wins. The spread is
 * shallow: a nested object in a row replaces that of the base as a whole. Rows of one table often
 * have the same `vid` and `pid`, so it takes the `id` to tell them apart.
 */
import { KeyLayout, keyLightStandard, stripLightMusic, stripLightSnake } from '../keys';
import { sleeps, slots, volumeKnob } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

/**
 * `satisfies` checks the fields against `CatalogueRow` but keeps their exact types, so a spread
 * still counts `vid` or `layer` as present; a `Partial` annotation would make them optional. Row
 * 3141 overrides two of these values, with `vid` 0x374a and `pid` 0xa250. Rows 3032 and 3116 share
 * even `name` and `board`, and `isVQ6602` is set in 3116 but not in 3032.
 */
const vq6609 = {
  vid: 0x3151,
  pid: 0x504c,
  type: 'keyboard',
  layer: 3,
  fnSysLayer: { win: 1, mac: 1 },
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;
/**
 * Differs from `vq6609` only in `pid`, 0x5056 instead of 0x504c. Row 3394 replaces `fnSysLayer`
 * with `{ win: 1 }`, which drops `mac` altogether. A common `other` placed here would be lost in
 * the same way, since each row brings its own.
 */
const vq6602 = {
  vid: 0x3151,
  pid: 0x5056,
  type: 'keyboard',
  layer: 3,
  fnSysLayer: { win: 1, mac: 1 },
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;

// biome-ignore format: one model a line
export const vq6609KeyboardRows: CatalogueRow[] = [
  { ...vq6609, id: 3032, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_sabrilo87', board: 'KbVq6609_87_01', displayName: 'Sabrilo 87', company: 'Eldrupo', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault, screen: { size: { w: 65, h: 7, memorySize: 11 }, mode: '24', layer: slots, date: true } } },
  { ...vq6609, id: 3116, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_sabrilo87', board: 'KbVq6609_87_01', displayName: 'Sabrilo 87 S', company: 'Eldrupo', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3132, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_tolquen87', board: 'KbVq6609_92_01', displayName: 'Tolquen 87', company: 'Tulvandra', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3141, vid: 0x374a, pid: 0xa250, keyLayout: KeyLayout.Common83_del_home_pgup_pgdn_alt_fn_vol, name: 'vq6609_grelquin83', board: 'KbVq6609_83_01', displayName: 'Grelquin 83', company: 'Ruskelin', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3162, keyLayout: KeyLayout.Common98_compact_knob, name: 'vq6609_ulvrane98', board: 'KbVq6609_101_01', displayName: 'Ulvrane 98', company: 'Bexivor', sideLightLayout: stripLightMusic, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault, knobKeyCodes: volumeKnob } },
];

// biome-ignore format: one model a line
export const vq6602KeyboardRows: CatalogueRow[] = [
  { ...vq6602, id: 3318, keyLayout: KeyLayout.Common108_calc_vol, name: 'vq6602_vondrix108', board: 'KbVq6602_108_01', displayName: 'Vondrix 108', company: 'Farquenda', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, ...sleeps.hoursDefault } },
  { ...vq6602, id: 3341, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6602_wesquil87', board: 'KbVq6602_87_01', displayName: 'Wesquil 87', company: 'Ivolstra', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, ...sleeps.hoursDefault } },
  { ...vq6602, id: 3394, keyLayout: KeyLayout.Common21_numpad, name: 'vq6602_xelvarn21', board: 'KbVq6602_21_01', displayName: 'Xelvarn 21', company: 'Kuldresh', fnSysLayer: { win: 1 }, other: { noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, sleepBT: { sleep: { min: 600, max: 64800, default: 240 }, deep: { min: 600, max: 64800, default: 1800 } } } },
];
