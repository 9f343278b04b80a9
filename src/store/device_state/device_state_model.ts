import { SwitchType } from '../../common';
import { defaultMaxTravel } from '../constants';

export { lightEffectTypes as 灯光设置_TypeArr } from '../../driver_link';
/** All that makes up the state of one attached device. */
export { KB改键设置, 键盘磁轴设置 } from './keyboard';
export { 灯光设置, 灯带设置, 灯效编辑 } from './light';
export { Sku, 其他设置, 设备升级, 音频设置, 鼠标设置 } from './other_settings';
export { 屏幕设置 } from './screen';
export { WJ } from './wj';

/** The numbers of all switch types as texts, then their names. */
export const 轴体类型_TypeArr = Object.keys(SwitchType);

/** mm; all known switch types have the same travel. */
export const 轴体行程最大值 = (_switchType: string): number => defaultMaxTravel;
