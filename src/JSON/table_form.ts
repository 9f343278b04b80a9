import type { LanguageCode } from './languages';
import type { TextKey } from './text_keys';

/** What the pages rely on in every table, beyond the words themselves. */

type LineCounts = Partial<Record<TextKey, number>>;

/** Texts of several lines; all others are one line. The pages split some of them, or lay them out by their breaks. */
const lineCounts: LineCounts = {
  弹窗_行程校准提示文本: 5,
  弹窗_动态键程提示文本: 4,
  弹窗_屏幕设置提示文本: 4,
  弹窗_屏幕设置画板提示文本: 4,
  弹窗_读取设备配置提示文本: 2,
  移动修正提示文本: 2,
  设备搜索中: 3,
  iot驱动设置说明文本: 3,
  当前窗口尺寸过小提示: 3,
  窗口尺寸继续缩小提示: 3,
};

/** Where a language breaks its texts in another way. */
const ownLineCounts: Partial<Record<LanguageCode, LineCounts>> = {
  jp: { 窗口尺寸继续缩小提示: 1, 弹窗_动态键程提示文本: 5 },
  kr: { 窗口尺寸继续缩小提示: 1 },
  de: {
    窗口尺寸继续缩小提示: 1,
    ...twoLines('组合键', '动态键程', '轴体设置', '行程设置', '按住_单击'),
    ...twoLines(
      '弹窗_RTStab提示文本',
      '弹窗_全程快速触发提示文本',
      '弹窗_防误触模式提示文本',
      '弹窗_宏编辑提示文本',
      '行程校准提示文本',
      '行程校准提示文本_有线模式',
      '行程校准提示文本_无线模式',
      '行程校准弹窗文本',
      '死区设定说明',
      '触发行程设定说明',
      '睡眠设置提示文本',
      '静默高度提示文本',
      '鼠标回报率提示文本',
      '当前按键已绑定SnapKey',
      '当前按键已绑定MDS',
      '参数设置提示文本',
      '固件升级成功提示文本',
      '无iot提示',
      'iot版本低提示',
      '下载驱动支持_提示文本',
      '未检测到IOT_欢迎页',
      '救援模式提示文本1',
      '救援模式提示文本2',
    ),
  },
  es: { 窗口尺寸继续缩小提示: 1, 更换键盘轴体之后: 2 },
  it: { 窗口尺寸继续缩小提示: 1, 行程校准提示文本: 2 },
  fr: {
    窗口尺寸继续缩小提示: 1,
    ...twoLines('组合键', '宏设置', '禁用按键', '行程设置', '轴体设置', '更换键盘轴体之后'),
  },
  pt: { 窗口尺寸继续缩小提示: 1 },
  ua: { 窗口尺寸继续缩小提示: 1 },
  ar: { 窗口尺寸继续缩小提示: 1, 更换键盘轴体之后: 2 },
  tr: {
    设备搜索中: 1,
    iot驱动设置说明文本: 1,
    移动修正提示文本: 1,
    当前窗口尺寸过小提示: 1,
    窗口尺寸继续缩小提示: 1,
  },
  nl: { 窗口尺寸继续缩小提示: 1 },
  vn: { 窗口尺寸继续缩小提示: 1 },
  ru: { 窗口尺寸继续缩小提示: 1, 更换键盘轴体之后: 2 },
  pl: { 窗口尺寸继续缩小提示: 1, 清除屏幕提示: 2 },
  fa: {
    窗口尺寸继续缩小提示: 1,
    ...twoLines(
      '更换键盘轴体之后',
      '行程校准提示文本',
      '行程校准提示文本_有线模式',
      '行程校准提示文本_无线模式',
    ),
  },
};

function twoLines(...keys: TextKey[]): LineCounts {
  return Object.fromEntries(keys.map((key) => [key, 2]));
}

export function lineCountOf(code: LanguageCode, key: TextKey): number {
  return ownLineCounts[code]?.[key] ?? lineCounts[key] ?? 1;
}

/** How a line begins, counted from 0. A language that does without the line does without its start. */
export const lineStarts: [key: TextKey, line: number, start: RegExp][] = [
  ...starts(/^\*/, [
    '设置完成之后请点击保存按钮保存宏',
    '请先到上方键盘选择按键后设置',
    '最多可选择3个组合键',
    '音乐律动只能在IOT模式下运行',
    '火力键根据设置的间隔和循环次数持续点击',
    '请先选择鼠标按键后设置',
    '组合键最多可选择3个字符',
    '指鼠标移动每英寸点数DPI值鼠标滑动距离相同时DPI越高指针在屏幕移动距离越远',
    '可通过拖动下方滑块改变DPI值也可以在输入框直接输入想要设置的DPI值',
    '设置为0则不进入待机',
    '可任意设置屏幕倒计时',
  ]),
  ...starts(/^\+ /, ['添加设备', '开启新对话']),
  ...starts(/^· /, ['兼容24g设备', 'IOT模式_驱动安装提示', '兼容win10以下版本', '兼容多浏览器']),
  // The pages put the blank between a key's name and this text.
  ...starts(/^\S/, ['没有对应的抬起事件']),
  ...starts(/^\u26a0\ufe0f /, ['窗口过小警告']),
  ...numbered(['禁用按键说明文本_1', '禁用按键说明文本_2', '禁用按键说明文本_3']),
  ...numbered(['禁用鼠标说明文本_1', '禁用鼠标说明文本_2', '禁用鼠标说明文本_3']),
  ...numbered(['清空功能说明文本_1', '清空功能说明文本_2', '清空功能说明文本_3']),
  ...numbered([
    '在下载驱动支持弹窗中点击下载对应操作系统的文件',
    '下载完成后可以看到应用程序iot_vXXXexe点击打开文件进行安装',
    '点击Next进行下一步',
    '点击Install进行安装',
    '点击Finish完成安装',
    '完成以后刷新网页即可进入驱动',
    '安装时报错缺失VCRUNTIME140dll',
  ]),
  ...numberedLines('弹窗_行程校准提示文本', [1, 2, 3]),
  ['弹窗_行程校准提示文本', 4, /^\*/],
  ...numberedLines('弹窗_动态键程提示文本', [1, 2, 3]),
  ...numberedLines('弹窗_屏幕设置提示文本', [0, 1, 2, 3]),
  // The fourth line is also shown alone, without its first two characters.
  ...numberedLines('弹窗_屏幕设置画板提示文本', [0, 1, 2, 3]),
  ['弹窗_读取设备配置提示文本', 1, /^\*/],
  ['设备搜索中', 1, /^$/],
  ['iot驱动设置说明文本', 1, /^$/],
  ['当前窗口尺寸过小提示', 1, /^$/],
  ['窗口尺寸继续缩小提示', 1, /^$/],
];

function starts(start: RegExp, keys: TextKey[]): [TextKey, number, RegExp][] {
  return keys.map((key) => [key, 0, start]);
}

function numbered(keys: TextKey[]): [TextKey, number, RegExp][] {
  return keys.map((key, index) => [key, 0, stepNumber(index + 1)]);
}

function numberedLines(key: TextKey, lines: number[]): [TextKey, number, RegExp][] {
  return lines.map((line, index) => [key, line, stepNumber(index + 1)]);
}

function stepNumber(number: number) {
  return new RegExp(`^${number}[.、]`);
}

/** A value or a list follows these labels. */
export const endWithColon: TextKey[] = [
  '设置按键触发键程',
  '播放方式',
  '更换键盘轴体之后',
  '按键底部死区设定',
  '帧数',
  '子弹数',
  '已选择按键',
  '压枪模式',
  '当前窗口尺寸过小提示',
  '窗口尺寸继续缩小提示',
];

/** Pages find a tab by its label, so two tabs of one strip never share one. */
export const tabStrips: TextKey[][] = [
  ['自定义按键', '磁轴设置', '高级键', '其他设置'],
  ['组合键', '宏设置', '功能', '禁用按键', '清空功能'],
  ['行程设置', '轴体设置', '模拟测试'],
  ['动态键程', '按住_单击', '切换开关', 'SnapKey'],
  ['灯光', '灯光编辑', '灯带', '我的作品'],
  ['画板', '我的作品'],
  ['写入设备', '其他设置'],
  ['灯效分享', '动画分享', '配置分享', '宏分享'],
  ['组合键', '宏设置', '压枪', '功能', '其他'],
];

/** Texts that tell the user to click something, and what it is called on the screen. */
export const quotedLabels: [text: TextKey, label: TextKey][] = [
  ['设置完成之后请点击保存按钮保存宏', '保存'],
  ['更换键盘轴体之后', '确认'],
  ['开启可自动保存设置，关闭则需手动点击确认按钮保存', '确认'],
  ['禁用按键说明文本_2', '禁用按键'],
  ['禁用鼠标说明文本_2', '禁用按键'],
  ['清空功能说明文本_2', '清空功能'],
  ['当前按键已绑定SnapKey', '恢复按键'],
  ['当前按键已绑定MDS', '恢复按键'],
  ['弹窗_宏编辑提示文本', '开始录制'],
  ['弹窗_宏编辑提示文本', '结束录制'],
  ['弹窗_屏幕设置画板提示文本', '选择照片'],
  ['在下载驱动支持弹窗中点击下载对应操作系统的文件', '下载驱动支持'],
  ['旋钮不允许设置 “按下播放” 类型的宏', '按下播放'],
  ['鼠标滚轮向上滚轮向下禁止设置按下播放方式的宏', '按下播放'],
  ['请先切换到自定义模式', '自定义模式'],
  ['移动修正提示文本', '直线修正'],
  ['移动修正提示文本', '波纹修正'],
];

/** Languages whose own script has these characters; elsewhere one is a text that nobody translated. */
export const languagesWithHanCharacters: LanguageCode[] = ['cn', 'tw', 'jp'];

/**
 * Signs that nobody sees, and marks that stand apart from their letter: texts from elsewhere bring them along, and
 * they cut words apart and turn sentences round.
 */
export const straySigns = /(?!\n)[\p{Cc}\p{Cf}\p{M}]/gu;

/**
 * What a language's own writing needs of them, or what it bears less than others. A bracket at the start of a
 * paragraph turns to the wrong side in browsers unless U+200F stands before it.
 */
export const ownSigns: Partial<Record<LanguageCode, { needs?: RegExp; refuses?: RegExp }>> = {
  ar: { needs: /[\u064b-\u0655]|\u200f(?=\()/g },
  fa: { needs: /[\u064b-\u0655]|\u200f(?=\()|(?<=\p{L})\u200c(?=\p{L})/gu },
  ru: { refuses: /[^\S \n]/g },
  pl: { refuses: /[^\S \n]/g },
};

export type FormRule =
  'keys' | 'empty' | 'lines' | 'starts' | 'colons' | 'tabs' | 'labels' | 'script' | 'side' | 'signs';

/** Texts that a rule leaves alone in one language. */
export const exempt: Partial<Record<LanguageCode, Partial<Record<FormRule, TextKey[]>>>> = {
  de: { keys: ['带'] },
  pt: { keys: ['切换开关文本2', '带'] },
  tr: { keys: ['冰淇淋轴'] },
  // left in simplified characters
  tw: { labels: ['在下载驱动支持弹窗中点击下载对应操作系统的文件'] },
};
