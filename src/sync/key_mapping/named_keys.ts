import { identify, type KeyIdentity } from '../../keys';
import type { KeyEdit, KeyEditType } from '../../store';

const otherEdits: readonly KeyEditType[] = ['切换设备', 'fn键', '恢复fn键', 'fn配置修改'];

export const isOfKeyLayer = ({ type }: KeyEdit): boolean => !otherEdits.includes(type);

/** By edits of the Fn layer, each once. */
export const fnKeysNamedBy = (
  edits: readonly KeyEdit[],
  types: readonly KeyEditType[] = ['fn键', '恢复fn键'],
): KeyIdentity[] => {
  const named = edits.filter(({ type }) => types.includes(type)).flatMap(({ keys }) => keys);
  return [...new Set(named)].flatMap((key) => (typeof key === 'string' && identify(key)) || []);
};
