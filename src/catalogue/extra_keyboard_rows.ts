import { KeyLayout, keyLightStandard, stripLightSteadyFirst } from '../keys';
import { switches } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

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
  { ...magnetic, id: 2717, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq5088_ilvorna87_3m_8k_8k', board: 'Kb3m_87_02', displayName: 'Ilvorna 87', company: 'Marluque', fnSysLayer: { win: 1, mac: 1 }, sideLightLayout: stripLightSteadyFirst, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSix } },
  { ...magnetic, id: 2732, keyLayout: KeyLayout.Common84_two_columns, name: 'vq5088_ilvorna84_3m_8k_8k', board: 'Kb3m_84_01', displayName: 'Ilvorna 84', company: 'Marluque', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSix } },
  { ...magnetic, id: 2809, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq5088_ilvorna87s_1m_8k', board: 'Kb1m_87_03', displayName: 'Ilvorna 87 S', company: 'Marluque', other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeSeven } },
  { ...magnetic, id: 2849, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq5088_jandrix87_1m_8k', board: 'Kb1m_87_02', displayName: 'Jandrix 87', company: 'Pelandor', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, supportedSwitchTypes: switches.cafeNorthPole, specialSwitchDisplayName: { 海木北极轴: '海木' } } },
  { ...magnetic, id: 2898, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn, name: 'vq5088_jandrix68_1m_8k', board: 'Kb1m_68_01', displayName: 'Jandrix 68', company: 'Pelandor', other: { isSwitchReplaceable: true } },
];
