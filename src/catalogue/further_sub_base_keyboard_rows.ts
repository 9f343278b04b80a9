import { KeyLayout, keyLightStandard, stripLightSnake } from '../keys';
import { sleeps, volumeKnob } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

const magnetic = {
  vid: 0x3151,
  type: 'keyboard',
  layer: 4,
  fnSysLayer: { win: 1 },
  magnetism: true,
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;

/** Keyboards that tell themselves how finely they measure. */
// biome-ignore format: one model a line
export const precisionKeyboardRows: CatalogueRow[] = [
  { ...magnetic, id: 3901, pid: 0x502d, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end, name: 'vq5088_abrusk67_1m_8k', board: 'KbPrecision_67_01', displayName: 'Abrusk 67', company: 'Brunweld', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3903, pid: 0x5030, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end_knob, name: 'vq5088_belqua67_3m_8k_8k', board: 'KbPrecision_70_01', displayName: 'Belqua 67', company: 'Fjelmora', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3905, pid: 0x502d, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end_knob, name: 'vq5088_brivane67_1m_8k', board: 'KbPrecision_70_01', displayName: 'Brivane 67', company: 'Umberdax', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3907, pid: 0x5030, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end_knob, name: 'vq5088_cindrov67_3m_8k_8k', board: 'KbPrecision_70_02', displayName: 'Cindrov 67', company: 'Kestrovar', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3909, pid: 0x502d, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end_play_knob, name: 'vq5088_corvash67_1m_8k', board: 'KbPrecision_70_03', displayName: 'Corvash 67', company: 'ULMETRA', fnSysLayer: { win: 1, mac: 1 }, sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: true, knobKeyCodes: ['AudioVolumeDown', 'MediaPlayPause', 'AudioVolumeUp'] } },
  { ...magnetic, id: 3911, pid: 0x5030, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn_knob, name: 'vq5088_dravik68_3m_8k_8k', board: 'KbPrecision_71_01', displayName: 'Dravik 68', company: 'TorvanQ71Keyboard', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3913, pid: 0x502d, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn_knob, name: 'vq5088_falqua68_1m_8k', board: 'KbPrecision_71_02', displayName: 'Falqua 68', company: 'Vandrille', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3915, pid: 0x5030, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn_ai_knob, name: 'vq5088_fentrel68_3m_8k_8k', board: 'KbPrecision_71_03', displayName: 'Fentrel 68', company: 'Yelvond', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'MediaPlayPause', 'AudioVolumeUp'] } },
  { ...magnetic, id: 3917, pid: 0x5030, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn_knob, name: 'vq5088_gelvane68_3m_8k_8k', board: 'KbPrecision_71_04', displayName: 'Gelvane 68', company: 'Ossivane', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3919, pid: 0x502d, keyLayout: KeyLayout.Common81_print_del_ins_pgup_pgdn, name: 'vq5088_helvrix81_1m_8k', board: 'KbPrecision_81_01', displayName: 'Helvrix 81', company: 'QELTARN', fnSysLayer: { win: 1, mac: 1 }, sideLightLayout: stripLightSnake, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3921, pid: 0x5030, keyLayout: KeyLayout.Common81_del_home_pgup_pgdn_knob, name: 'vq5088_hexlune81_3m_8k_8k', board: 'KbPrecision_84_01', displayName: 'Hexlune 81', company: 'VanTorsk', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3923, pid: 0x5030, keyLayout: KeyLayout.Common81_del_home_end_pgup_pgdn_knob, name: 'vq5088_hobrisk81_3m_8k_8k', board: 'KbPrecision_85_01', displayName: 'Hobrisk 81', company: 'Hurmel', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
];

/** Keyboards made for internet cafes and sold to others too: nobody else resets them. */
// biome-ignore format: one model a line
export const cafeKeyboardRows: CatalogueRow[] = [
  { ...magnetic, id: 3925, pid: 0x502d, keyLayout: KeyLayout.Common99_del_home_end_pgup_pgdn, name: 'vq5088_ilvorna99_1m_8k', board: 'KbCafe_99_01', displayName: 'Ilvorna 99', company: 'Marluque', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3927, pid: 0x502d, keyLayout: KeyLayout.Common99_del_home_end_pgup_pgdn, name: 'vq5088_isquorn99_1m_8k', board: 'KbCafe_99_01', displayName: 'Isquorn 99', company: 'Zarbento', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3929, pid: 0x5030, keyLayout: KeyLayout.Common99_del_home_end_pgup_pgdn, name: 'vq5088_istarva99_3m_8k_8k', board: 'KbCafe_99_01', displayName: 'Istarva 99', company: 'jorvelt2', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours } },
  { ...magnetic, id: 3931, pid: 0x502d, keyLayout: KeyLayout.Common84_del_home_end_pgup_pgdn_vol, name: 'vq5088_jandrix84_1m_8k', board: 'KbCafe_88_02', displayName: 'Jandrix 84', company: 'Pelandor', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3933, pid: 0x5030, keyLayout: KeyLayout.Common84_del_home_end_pgup_pgdn_vol, name: 'vq5088_jelvorn84_3m_8k_8k', board: 'KbCafe_88_02', displayName: 'Jelvorn 84', company: 'Galmirox', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours } },
];
