import { MouseButton } from '../../../keys';

/** What a key can do beside typing. Each name is the record's function, the tile's symbol and its text key. */
export const functionNames = [
  'fn',
  '上一曲',
  '下一曲',
  '停止',
  '播放暂停',
  '静音',
  '音量加',
  '音量减',
  '播放器',
  '计算器',
  '邮件',
  '我的电脑',
  '搜索',
  '主页',
  '亮度加',
  '亮度减',
  '刷新',
  '放大',
  '缩小',
  '麦克风开关',
] as const;

/** Names are symbols and text keys, as above. */
export const mouseFunctions = [
  { name: '鼠标右键', button: MouseButton.Right },
  { name: '鼠标左键', button: MouseButton.Left },
  { name: '鼠标滚轮点击', button: MouseButton.Middle },
  { name: '鼠标滚轮向上', button: MouseButton.SCROLLUP },
  { name: '鼠标滚轮向下', button: MouseButton.SCROLLDOWN },
  { name: '鼠标前进', button: MouseButton.Forward },
  { name: '鼠标后退', button: MouseButton.Back },
] as const;
