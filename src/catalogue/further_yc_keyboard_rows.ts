/*
 * Supplies keyboard rows from two bases, one with magnetism and one without, both with three
 * layers and a function layer for win and mac. Each row overrides what differs, so a row's final
 * values must be read after the spread, not from the base's name. The ids must not repeat, as the
 * lookup in find_model.ts keeps the first row of an id.
 */
import { KeyLayout, keyLightStandard, keyLightThreePictures } from '../keys';
import { sleeps, volumeKnob } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

/**
 * Used by id 3888 alone, which narrows fnSysLayer to win. That works because the spread is
 * shallow: the row's object replaces this one whole, so mac is gone rather than merged in.
 */
const magnetic = {
  vid: 0x3151,
  pid: 0x502c,
  type: 'keyboard',
  layer: 3,
  fnSysLayer: { win: 1, mac: 1 },
  magnetism: true,
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;
/**
 * Serves two groups. Ids 3882, 3884 and 3885 keep pid 0x5002 and the standard lights, and set
 * isYC3123 with sleeps.hours. Ids 3890 to 3899 built from it replace the pid with 0x4015 and the
 * lights with keyLightThreePictures, leave isYC3123 out, and set a deBounce of 10 with
 * sleeps.hourDeepTen. Copy a new row from its own group, since changing the pid alone would mix
 * the two.
 */
const yc3123 = {
  vid: 0x3151,
  pid: 0x5002,
  type: 'keyboard',
  layer: 3,
  fnSysLayer: { win: 1, mac: 1 },
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;

/** Further keyboards of the Yc chips. */
// biome-ignore format: one model a line
export const furtherYcKeyboardRows: CatalogueRow[] = [
  { ...yc3123, id: 3882, keyLayout: KeyLayout.Common97_home_pgup_pgdn_end_knob, name: 'yc3123_veskor97_3m_1k', board: 'KbYc3123_100_03', displayName: 'Veskor 97', company: 'Quornix', other: { noMagneticSwitch: true, isYC3123: true, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...yc3123, id: 3884, keyLayout: KeyLayout.Common96_del_pgup_pgdn_knob, name: 'yc3123_xandrel96_3m_1k', board: 'KbYc3123_99_02', displayName: 'Xandrel 96', company: 'Tarvessa', other: { noMagneticSwitch: true, isYC3123: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...yc3123, id: 3885, keyLayout: KeyLayout.Common82_ins_del_pgup_pgdn_led_knob, name: 'yc3123_abrusk82s_3m_1k', board: 'KbYc3123_87_02', displayName: 'Abrusk 82 S', company: 'Brunweld', other: { noMagneticSwitch: true, isYC3123: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3888, keyLayout: KeyLayout.Common68_ins_del_pgup_pgdn, name: 'yc3121_belqua68_dm_v300', board: 'KbV300_68_01', displayName: 'Belqua 68', company: 'Fjelmora', fnSysLayer: { win: 1 }, other: { isSwitchReplaceable: false } },
  { ...yc3123, id: 3890, pid: 0x4015, keyLayout: KeyLayout.Common68_ins_del_pgup_pgdn, name: 'yc3121_cindrov68_soc', board: 'KbYc500_68_01', displayName: 'Cindrov 68', company: 'Kestrovar', fnSysLayer: { win: 1 }, lightLayout: keyLightThreePictures, other: { noMagneticSwitch: true, deBounce: 10, ...sleeps.hourDeepTen } },
  { ...yc3123, id: 3897, pid: 0x4015, keyLayout: KeyLayout.Common105_calc_knob, name: 'yc3121_duskarn105_soc', board: 'KbYc500_109_01', displayName: 'Duskarn 105', company: 'Lumbrask', lightLayout: keyLightThreePictures, other: { noMagneticSwitch: true, deBounce: 10, ...sleeps.hourDeepTen, knobKeyCodes: volumeKnob } },
  { ...yc3123, id: 3898, pid: 0x4015, keyLayout: KeyLayout.Common87_win_fn, name: 'yc3121_falqua87s_soc', board: 'KbYc500_89_01', displayName: 'Falqua 87 S', company: 'Vandrille', lightLayout: keyLightThreePictures, other: { noMagneticSwitch: true, deBounce: 10, ...sleeps.hourDeepTen } },
  { ...yc3123, id: 3899, pid: 0x4015, keyLayout: KeyLayout.Common100_print_del_home_pgup_end_pgdn, name: 'yc3121_gelvane100_soc', board: 'KbYc500_101_01', displayName: 'Gelvane 100', company: 'Ossivane', lightLayout: keyLightThreePictures, other: { noMagneticSwitch: true, deBounce: 10, ...sleeps.hourDeepTen } },
];
