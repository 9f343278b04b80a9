/** The physical arrangement of a model's keys. Only the identity of a value counts, not what it says. */
export const KeyLayout = {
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

export type KeyLayout = (typeof KeyLayout)[keyof typeof KeyLayout];
