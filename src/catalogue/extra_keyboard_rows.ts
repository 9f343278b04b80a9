/*
 * Supplies catalogue rows of magnetic keyboards, each made from one shared base followed by the
 * model's own fields. All of them keep the base's pid 0x5030, so they are told apart by id, not by
 * product id. Switch types are listed in a row only where it names a set; id 2898 names none.
 */
import { KeyLayout, keyLightStandard, stripLightSteadyFirst } from '../keys';
import { switches } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

/**
 * The spread is shallow: a row's fnSysLayer replaces this one whole, so it must repeat win to keep
 * it, as id 2717 does with win and mac. Rows without their own, such as 2809, share this very
 * object, and a change made inside it through one row shows in the others.
 */
const magnetic = {
  vid: 0x3151,
  pid: 0x5030,
  type: 'keyboard',
  layer: 4,
  fnSysLayer: { win: 1 },
  magnetism: true,
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;

/** Keyboards of internet cafes, which reset them: their stored keys are then discarded. */
// biome-ignore format: one model a line
export const extraKeyboardRows: CatalogueRow[] = [
  { ...magnetic, id: 2717, keyLayout: KeyLayout.Common90_vol, name: 'vq5088_ilvorna90_3m_8k_8k', board: 'KbCafe_94_01', displayName: 'Ilvorna 90', company: 'Marluque', fnSysLayer: { win: 1, mac: 1 }, sideLightLayout: stripLightSteadyFirst, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSix } },
  { ...magnetic, id: 2732, keyLayout: KeyLayout.Common84_del_home_end_pgup_pgdn_vol, name: 'vq5088_ilvorna84_3m_8k_8k', board: 'KbCafe_88_01', displayName: 'Ilvorna 84', company: 'Marluque', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSix } },
  { ...magnetic, id: 2809, keyLayout: KeyLayout.Common85_del_home_pgup_pgdn_end_vol, name: 'vq5088_ilvorna85_1m_8k', board: 'KbCafe_85_01', displayName: 'Ilvorna 85', company: 'Marluque', other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSeven } },
  { ...magnetic, id: 2849, keyLayout: KeyLayout.Common104_no_end_vol, name: 'vq5088_jandrix104_1m_8k', board: 'KbCafe_104_01', displayName: 'Jandrix 104', company: 'Pelandor', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeNorthPole, specialSwitchDisplayName: { 海木北极轴: '海木' } } },
  { ...magnetic, id: 2898, keyLayout: KeyLayout.Common70_del_pgup_pgdn_vol, name: 'vq5088_jandrix70_1m_8k', board: 'KbCafe_70_01', displayName: 'Jandrix 70', company: 'Pelandor', other: { isSwitchReplaceable: true } },
];
