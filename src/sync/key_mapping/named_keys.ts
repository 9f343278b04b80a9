/*
 * An edit whose type is not listed here counts as one of the key layer.
 */
import type { KeyEdit, KeyEditType } from '../../store';

const otherEdits: readonly KeyEditType[] = ['切换设备', 'fn键', '恢复fn键', 'fn配置修改'];

export const isOfKeyLayer = ({ type }: KeyEdit): boolean => !otherEdits.includes(type);
