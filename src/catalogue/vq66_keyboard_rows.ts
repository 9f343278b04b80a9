import { KeyLayout, keyLightStandard, stripLightMusic, stripLightSnake } from '../keys';
import { sleeps, slots, volumeKnob } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

const vq6609 = {
  vid: 0x3151,
  pid: 0x504c,
  type: 'keyboard',
  layer: 3,
  fnSysLayer: { win: 1, mac: 1 },
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;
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
  { ...vq6609, id: 3032, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_sabrilo87', displayName: 'Sabrilo 87', company: 'Eldrupo', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault, screen: { size: { w: 65, h: 7, memorySize: 11 }, mode: '24', layer: slots, date: true } } },
  { ...vq6609, id: 3116, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_sabrilo87s', displayName: 'Sabrilo 87 S', company: 'Eldrupo', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3132, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq6609_tolquen87', displayName: 'Tolquen 87', company: 'Tulvandra', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3141, vid: 0x374a, pid: 0xa250, keyLayout: KeyLayout.Common84_two_columns, name: 'vq6609_grelquin84s', displayName: 'Grelquin 84 S', company: 'Ruskelin', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault } },
  { ...vq6609, id: 3162, keyLayout: KeyLayout.Common98_compact_knob, name: 'vq6609_ulvrane98', displayName: 'Ulvrane 98', company: 'Bexivor', sideLightLayout: stripLightMusic, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, deBounce: 10, isSupportLowPowerMode: true, ...sleeps.hoursDefault, knobKeyCodes: volumeKnob } },
];

// biome-ignore format: one model a line
export const vq6602KeyboardRows: CatalogueRow[] = [
  { ...vq6602, id: 3318, keyLayout: KeyLayout.Common68_ins_del_pgup_pgdn, name: 'vq6602_vondrix68', displayName: 'Vondrix 68', company: 'Farquenda', sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, ...sleeps.hoursDefault } },
  { ...vq6602, id: 3341, keyLayout: KeyLayout.Common82_home_end_pgup_pgdn, name: 'vq6602_wesquil82s', displayName: 'Wesquil 82 S', company: 'Ivolstra', other: { isSwitchReplaceable: false, noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, ...sleeps.hoursDefault } },
  { ...vq6602, id: 3394, keyLayout: KeyLayout.Common104_full, name: 'vq6602_xelvarn104', displayName: 'Xelvarn 104', company: 'Kuldresh', fnSysLayer: { win: 1 }, other: { noMagneticSwitch: true, isYC3123: true, isVQ6602: true, deBounce: 10, sleepBT: { sleep: { min: 600, max: 64800, default: 240 }, deep: { min: 600, max: 64800, default: 1800 } } } },
];
