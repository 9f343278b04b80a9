import type { TextKey } from '../../../JSON';
import { tellError } from '../../../page_parts';
import { appStore } from '../../../store';
import { isFnKey } from '../custom_keys/selected_key';

/** Whoever bound Fn to something else could not reach it any more. Gives true when the user was told so. */
export function refuseFnKeys(...keys: (string | null)[]): boolean {
  if (!keys.some(isFnKey)) return false;
  tellError('Fn按键无法修改');
  appStore.reset_键盘状态_UI层();
  return true;
}

interface Refusals {
  isRefusedInPairs?: boolean;
  /** What the user has to do before the binding makes sense. */
  missing?: TextKey | false;
}

/** Gives the selected key what an editor holds. What is refused stays in the editor. */
export function confirmBinding(
  bind: () => boolean,
  { isRefusedInPairs = false, missing }: Refusals = {},
): boolean {
  const key = appStore.当前选中按键_单键;
  if (!key || refuseFnKeys(key)) return false;
  if (appStore.getIsSnapKey(key)) {
    tellError('当前按键已绑定SnapKey');
    return false;
  }
  if (isRefusedInPairs && appStore.getIsMDSKey(key)) {
    tellError('当前按键已绑定MDS');
    return false;
  }
  if (missing) {
    tellError(missing);
    return false;
  }
  if (!bind()) {
    tellError('写入失败');
    return false;
  }
  appStore.reset_键盘状态_UI层();
  return true;
}
