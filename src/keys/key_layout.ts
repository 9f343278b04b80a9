import { formLayouts } from './form_layouts';

export const plainLayouts = {
  Special33: '特殊33键',
  Special29: '特殊29键',
  Common17: '常规17键',
  Common61: '常规61键',
  Common67: '常规67键(del pgup pgdn 空)',
  Common81: '常规81键',
  Common87: '常规87键',
  Common97: '常规97键',
  Common100: '常规100键',
  Common102: '常规102键',
  Common104: '常规104键',
  Common104_knob: '常规104键+旋钮',
  Common108: '常规108键',
  Unknown: '未知/还没加',
} as const;

/**
 * Layouts whose board is drawn by hand. Most boards follow a usual form and are one line in form_layouts.ts.
 * To add one here:
 *  - name it here, "Common" with its number of keys and what sets it apart, and describe it;
 *  - draw it in common/UILayOut/keyboard_ui_info, in a module of the same name in lower case
 *    (Common84_two_columns is keyboard_84_two_columns_keymappings_ui_info);
 *  - list its keys in model_key_lists.ts. The test of the geometry prints the list when it differs.
 */
export const modelLayouts = {
  Common21_numpad: '常规21键(数字键 计算器 end)',
  Common21_numpad_vol: '常规21键(数字键 c u- u+)',
  Common21_numpad_knob: '常规21键(数字键 旋钮)',
  Common22_numpad_knob: '常规22键(数字键 旋钮)',
  Common38_left_half: '常规38键(左手 u- u+ mute)',
  Common60_no_caps: '常规60键(ctrl)',
  Common61_fn_menu: '常规61键(fn menu ctrl)',
  Common61_menu_fn: '常规61键(menu ctrl fn)',
  Common62_iso: '常规62键(iso)',
  Common66_two_spaces: '常规66键(双空格)',
  Common67_del_pgup_pgdn_end: '常规67键(del pgup pgdn end)',
  Common67_grave_del_pgup_pgdn: '常规67键(` del pgup pgdn)',
  Common67_ins_del_pgup_pgdn: '常规67键(ins del pgup pgdn)',
  Common68_del_pgup_pgdn_end: '常规68键(del pgup pgdn end)',
  Common68_grave_del_pgup_pgdn: '常规68键(` del pgup pgdn)',
  Common68_grave_ins_knob: '常规68键(` ins del pgup pgdn 旋钮)',
  Common68_home_del_pgup_pgdn: '常规68键(home del pgup pgdn)',
  Common68_home_end_pgup_pgdn: '常规68键(home end pgup pgdn)',
  Common68_ins_del_pgup_pgdn: '常规68键(ins del pgup pgdn)',
  Common69_grave_led: '常规69键(` del pgup pgdn CHANGE_LED)',
  Common69_ins_power_knob: '常规69键(ins del pgup pgdn power 旋钮)',
  Common72_keys_beside_space: '常规72键(空格旁 ← → [ ])',
  Common73_fn_menu: '常规73键(fn menu)',
  Common73_menu_fn: '常规73键(menu fn)',
  Common73_shortcuts_knob: '常规73键(copy paste cut undo 旋钮)',
  Common80_del_pgup_pgdn_end_knob: '常规80键(del pgup pgdn end 旋钮)',
  Common81_ins_del_pgup_pgdn: '常规81键(ins del pgup pgdn)',
  Common81_ins_pgup_pgdn_knob: '常规81键(ins pgup pgdn 旋钮)',
  Common82_home_end_pgup_pgdn: '常规82键(home end pgup pgdn)',
  Common82_jis: '常规82键(日语)',
  Common83_home_pgup_pgdn_end: '常规83键(home pgup pgdn end)',
  Common83_jis_knob: '常规83键(日语 旋钮)',
  Common84_two_columns: '常规84键(del print pause home pgup end pgdn)',
  Common85_two_columns: '常规85键(print pause ins home del end pgup pgdn)',
  Common87_no_numpad: '常规87键(fn menu)',
  Common90_macro_keys_knob: '常规90键(iso f19 f20 f21 f22 f23 旋钮)',
  Common91_jis: '常规91键(日语)',
  Common95_short_numpad: '常规95键(数字键 CHANGE_LED)',
  Common98_compact: '常规98键(del ins pgup pgdn)',
  Common98_compact_knob: '常规98键(del ins pgup pgdn 旋钮)',
  Common104_full: '常规104键(fn menu)',
  Common108_media: '常规108键(计算器 u- u+ mute)',
} as const;

type FormLayouts = { [Member in keyof typeof formLayouts]: (typeof formLayouts)[Member][0] };

/** The physical arrangement of a model's keys. Only the identity of a value counts, not what it says. */
export const KeyLayout = {
  ...plainLayouts,
  ...modelLayouts,
  ...(Object.fromEntries(
    Object.entries(formLayouts).map(([member, [layout]]) => [member, layout]),
  ) as FormLayouts),
};

export type KeyLayout = (typeof KeyLayout)[keyof typeof KeyLayout];
