import { appStore } from '../../../store';

/** A key is selected on the picture, and the layer being edited lets it change. */
export function canChangeSelectedKey(): boolean {
  const key = appStore.当前选中按键_单键;
  return !!key && !(appStore.isFnLayer && appStore.系统按键.has(key));
}

/** It leads to the Fn layer. */
export const isFnKey = (key: string | null) => key === 'Fn' || key === 'r_Fn';
