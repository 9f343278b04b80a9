/*
 * Supplies four lists of keyboard rows: three spread the magnetic base, and the Pan1086 list
 * spreads the plain one. Each row adds its id, layout, board and name, and builds its own nested
 * options from shared sets of sleep times and knob codes. The ids are odd and rise by two through
 * the lists, from 3901 to 4011, without a repeat; the lookup in find_model.ts keeps only the first
 * row of an id, so that must stay so. Boards may repeat: ids 3903 and 3905 share KbPrecision_70_01
 * but differ in product id. A filled name also matters, as loadModel fetches data for a row
 * without one.
 */
import { KeyLayout, keyLightStandard, stripLightSnake } from '../keys';
import { sleeps, volumeKnob } from './capability_sets';
import type { CatalogueRow } from './catalogue_row';

/**
 * Holds no pid, so each row has to give one: 0x502d, 0x502f or 0x5030, which hid_filters.ts lists
 * at 8000 Hz. In this file the rows with 0x5030 also spread sleeps.hours, and those with the other
 * two do not; keep the pair together when copying a row. A row's fnSysLayer replaces this one
 * whole, so win is repeated beside mac. For example, id 3939 ends with win and mac, while id 3935
 * sets nothing and keeps win alone, sharing this object with the other rows that do the same.
 */
const magnetic = {
  vid: 0x3151,
  type: 'keyboard',
  layer: 4,
  fnSysLayer: { win: 1 },
  magnetism: true,
  lightLayout: keyLightStandard,
} satisfies Partial<CatalogueRow>;
/**
 * Sets no magnetism, and fixes the pid, as all the Pan1086 rows have 0x5025, listed in
 * hid_filters.ts without a report rate. The flags and the deBounce of 10 that those rows have in
 * common are not kept here, because they sit inside the nested options: a row's own options would
 * replace the base's whole and drop them. So a new row must repeat them. Knob codes run from
 * turning down to turning up, with a press between them if there is one: id 3983 lists three
 * codes, id 3999 only the two for turning.
 */
const plain = {
  vid: 0x3151,
  pid: 0x5025,
  type: 'keyboard',
  layer: 4,
  fnSysLayer: { win: 1 },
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

/** Keyboards with the colour codes of an older family. */
// biome-ignore format: one model a line
export const sharedLayoutKeyboardRows: CatalogueRow[] = [
  { ...magnetic, id: 3935, pid: 0x502f, keyLayout: KeyLayout.Common98_del_home_end_pgup_pgdn, name: 'vq5088_jorvane98_dm_8k', board: 'KbShared_100_01', displayName: 'Jorvane 98', company: 'ruvo', other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3937, pid: 0x5030, keyLayout: KeyLayout.Common98_del_home_end_pgup_pgdn, name: 'vq5088_kobravel98_3m_8k_8k', board: 'KbShared_100_01', displayName: 'Kobravel 98', company: 'Hostrivel', other: { isSwitchReplaceable: true, ...sleeps.hours } },
  { ...magnetic, id: 3939, pid: 0x5030, keyLayout: KeyLayout.Common98_compact, name: 'vq5088_krusqua98_3m_8k_8k', board: 'KbShared_98_01', displayName: 'Krusqua 98', company: 'Hulvetra', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours } },
  { ...magnetic, id: 3941, pid: 0x502f, keyLayout: KeyLayout.Common102_no_end, name: 'vq5088_lenquist102_dm_8k', board: 'KbShared_102_01', displayName: 'Lenquist 102', company: 'Corvelli', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3943, pid: 0x502f, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq5088_lorvexa87_dm_8k', board: 'KbShared_87_01', displayName: 'Lorvexa 87', company: 'Jarnquil', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3945, pid: 0x502d, keyLayout: KeyLayout.Common88_iso, name: 'vq5088_lumorra88_1m_8k', board: 'KbShared_89_01', displayName: 'Lumorra 88', company: 'Draskel', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3947, pid: 0x5030, keyLayout: KeyLayout.Common88_calc, name: 'vq5088_morvath88_3m_8k_8k', board: 'KbShared_90_01', displayName: 'Morvath 88', company: 'MorvashTulk', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours } },
  { ...magnetic, id: 3949, pid: 0x502f, keyLayout: KeyLayout.Common80_del_pgup_pgdn_end_knob, name: 'vq5088_mulvrane80_dm_8k', board: 'KbShared_83_01', displayName: 'Mulvrane 80', company: 'Olvreska', other: { isSwitchReplaceable: true, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3951, pid: 0x502f, keyLayout: KeyLayout.Common81_ins_pgup_pgdn_knob, name: 'vq5088_nerquix81_dm_8k', board: 'KbShared_84_01', displayName: 'Nerquix 81', company: 'Perduvia', other: { isSwitchReplaceable: true, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3953, pid: 0x5030, keyLayout: KeyLayout.Common82_del_home_pgup_pgdn_end_knob, name: 'vq5088_olvane82_3m_8k_8k', board: 'KbShared_85_01', displayName: 'Olvane 82', company: 'Juvantel', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3955, pid: 0x5030, keyLayout: KeyLayout.Common83_iso_del_ins_end_pgup_pgdn_knob, name: 'vq5088_orvusk83_3m_8k_8k', board: 'KbShared_86_01', displayName: 'Orvusk 83', company: 'Raskolvi', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...magnetic, id: 3957, pid: 0x502d, keyLayout: KeyLayout.Common82_del_home_end_pgup_pgdn_knob, name: 'vq5088_ostrev82_1m_8k', board: 'KbShared_87_02', displayName: 'Ostrev 82', company: 'HALVORPROSoftware', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, knobKeyCodes: ['AudioVolumeDown', 'Volume_Brightness', 'AudioVolumeUp'] } },
  { ...magnetic, id: 3959, pid: 0x5030, keyLayout: KeyLayout.Common82_del_home_end_pgup_pgdn_knob, name: 'vq5088_pelvorn82_3m_8k_8k', board: 'KbShared_89_02', displayName: 'Pelvorn 82', company: 'DRUX', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'Volume_Brightness', 'AudioVolumeUp'] } },
  { ...magnetic, id: 3961, pid: 0x502f, keyLayout: KeyLayout.Common81_del_home_pgup_pgdn_alt_fn_ctrl_knob, name: 'vq5088_quarnel81_dm_8k', board: 'KbShared_87_03', displayName: 'Quarnel 81', company: 'OXT1Keys', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, knobKeyCodes: ['AudioVolumeDown', 'MediaPlayPause', 'AudioVolumeUp'] } },
  { ...magnetic, id: 3963, pid: 0x502d, keyLayout: KeyLayout.Common82_iso_del_home_end_pgup_pgdn, name: 'vq5088_quilvex82_1m_8k', board: 'KbShared_82_01', displayName: 'Quilvex 82', company: 'Norvaska', other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3965, pid: 0x5030, keyLayout: KeyLayout.Common84_two_columns, name: 'vq5088_rendrix84_3m_8k_8k', board: 'KbShared_84_02', displayName: 'Rendrix 84', company: 'vornel', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true, ...sleeps.hours } },
  { ...magnetic, id: 3967, pid: 0x502d, keyLayout: KeyLayout.Common68_home_del_pgup_pgdn, name: 'vq5088_skorvix68_1m_8k', board: 'KbShared_68_01', displayName: 'Skorvix 68', company: 'Worquella', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3969, pid: 0x502f, keyLayout: KeyLayout.Common68_ins_del_pgup_pgdn, name: 'vq5088_torvusk68_dm_8k', board: 'KbShared_68_02', displayName: 'Torvusk 68', company: '栾蔻', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3971, pid: 0x502d, keyLayout: KeyLayout.Common61_fn_menu, name: 'vq5088_ulvrane61_1m_8k', board: 'KbShared_61_01', displayName: 'Ulvrane 61', company: 'Bexivor', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
  { ...magnetic, id: 3973, pid: 0x502f, keyLayout: KeyLayout.Common61_fn_menu, name: 'vq5088_umbrane61_dm_8k', board: 'KbShared_61_02', displayName: 'Umbrane 61', company: 'DANVKB', fnSysLayer: { win: 1, mac: 1 }, other: { isSwitchReplaceable: true } },
];

/** Keyboards whose radio is a Pan1086. */
// biome-ignore format: one model a line
export const pan1086KeyboardRows: CatalogueRow[] = [
  { ...plain, id: 3975, keyLayout: KeyLayout.Common108_media, name: 'pan1086_veskor108_3m_1k', board: 'KbPan1086_108_02', displayName: 'Veskor 108', company: 'Quornix', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3977, keyLayout: KeyLayout.Common108_media, name: 'vq1086_wolvane108_soc', board: 'KbPan1086_108_02', displayName: 'Wolvane 108', company: 'BRELDIX', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3979, keyLayout: KeyLayout.Common105_calc_knob, name: 'pan1086_xandrel105_3m_1k', board: 'KbPan1086_108_03', displayName: 'Xandrel 105', company: 'Tarvessa', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...plain, id: 3981, keyLayout: KeyLayout.Common102, name: 'pan1086_xelvarn102_3m', board: 'KbPan1086_102_02', displayName: 'Xelvarn 102', company: 'Kuldresh', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3983, keyLayout: KeyLayout.Common97_del_pgup_pgdn_knob, name: 'pan1086_yandrel97_soc', board: 'KbPan1086_100_01', displayName: 'Yandrel 97', company: 'Madrevo', other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'MediaPlayPause', 'AudioVolumeUp'] } },
  { ...plain, id: 3985, keyLayout: KeyLayout.Common97_del_pgup_pgdn_knob, name: 'pan1086_yorvex97_dm', board: 'KbPan1086_100_02', displayName: 'Yorvex 97', company: 'KolvasUG', other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'MediaPlayPause', 'AudioVolumeUp'] } },
  { ...plain, id: 3987, keyLayout: KeyLayout.Common95_home_del_knob, name: 'pan1086_zelmorn95_3m_1k', board: 'KbPan1086_100_03', displayName: 'Zelmorn 95', company: 'NOSKAVDRIVER', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...plain, id: 3989, keyLayout: KeyLayout.Common97_home_pgup_pgdn_end_knob, name: 'pan1086_zorvane97_soc', board: 'KbPan1086_100_04', displayName: 'Zorvane 97', company: 'Pranulka', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...plain, id: 3991, keyLayout: KeyLayout.Common100_del_pgup_pgdn_led_vol, name: 'pan1086_abrusk100_soc', board: 'KbPan1086_100_05', displayName: 'Abrusk 100', company: 'Brunweld', other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3993, keyLayout: KeyLayout.Common96_del_pgup_pgdn_knob, name: 'pan1086_ambruvel96_3m', board: 'KbPan1086_99_01', displayName: 'Ambruvel 96', company: 'Selvorti', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...plain, id: 3995, keyLayout: KeyLayout.Common87_lock_prev_play_next, name: 'pan1086_belqua87_3m_1k', board: 'KbPan1086_98_01', displayName: 'Belqua 87', company: 'Fjelmora', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3997, keyLayout: KeyLayout.Common87_no_numpad, name: 'vq1086_cindrov87_soc', board: 'KbPan1086_89_01', displayName: 'Cindrov 87', company: 'Kestrovar', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 3999, keyLayout: KeyLayout.Common81_del_home_pgup_pgdn_turn, name: 'pan1086_coldrix81_soc', board: 'KbPan1086_85_01', displayName: 'Coldrix 81', company: 'Xolvenna', other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...plain, id: 4001, keyLayout: KeyLayout.Common81_del_home_end_pgup_pgdn_turn, name: 'pan1086_corvash81_soc', board: 'KbPan1086_84_01', displayName: 'Corvash 81', company: 'ULMETRA', other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...plain, id: 4003, keyLayout: KeyLayout.Common80_del_home_pgup_pgdn_knob, name: 'pan1086_delquorn80_3m_1k', board: 'KbPan1086_84_02', displayName: 'Delquorn 80', company: 'Yarbrisk', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: volumeKnob } },
  { ...plain, id: 4005, keyLayout: KeyLayout.Common80_del_home_pgup_pgdn_turn, name: 'pan1086_dravik80_soc', board: 'KbPan1086_83_01', displayName: 'Dravik 80', company: 'TorvanQ71Keyboard', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...plain, id: 4007, keyLayout: KeyLayout.Common68_del_pgup_pgdn_end_turn, name: 'pan1086_gravorn68_3m_1k', board: 'KbPan1086_72_01', displayName: 'Gravorn 68', company: 'Palmetra', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours, knobKeyCodes: ['AudioVolumeDown', 'AudioVolumeUp'] } },
  { ...plain, id: 4009, keyLayout: KeyLayout.Common67_del_pgup_pgdn_end, name: 'pan1086_helvrix67_3m', board: 'KbPan1086_68_01', displayName: 'Helvrix 67', company: 'QELTARN', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
  { ...plain, id: 4011, keyLayout: KeyLayout.Common21_numpad_vol, name: 'pan1086_hexlune21_soc', board: 'KbPan1086_25_01', displayName: 'Hexlune 21', company: 'VanTorsk', fnSysLayer: { win: 1, mac: 1 }, other: { noMagneticSwitch: true, isYC3123: true, deBounce: 10, ...sleeps.hours } },
];
