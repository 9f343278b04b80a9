import { toastRequests } from '../../../driver_link';
import { MouseButton } from '../../../keys';
import { chosenMacro, refuseUnfitMacro, tellError } from '../../../page_parts';
import { appStore, type MouseRemapKind } from '../../../store';

const isWheel = (button: MouseButton | null) =>
  button === MouseButton.SCROLLUP || button === MouseButton.SCROLLDOWN;

/** The wheel is never held down: a macro that plays as long as that would not play at all. */
export function refuseHeldMacro(): boolean {
  if (!isWheel(appStore.state_鼠标改键.当前选择的鼠标按键)) return false;
  tellError('鼠标滚轮向上滚轮向下禁止设置按下播放方式的宏');
  return true;
}

/** Gives the selected button what is picked on the open tab. */
export function confirmBinding(tellUnsavedGun: () => void): void {
  const { state_鼠标改键: state } = appStore;
  if (state.当前选择的鼠标按键 === null) return;
  const kind = pickedKind();
  if (!kind) {
    toastRequests.next({ type: 'error', message: '请选择需要设置的功能或按键' });
    return;
  }
  if (kind === '压枪键' && appStore.isGunUnsaved(state.压枪键.压枪键索引)) {
    tellUnsavedGun();
    return;
  }
  if (kind === '宏设置') {
    const macro = chosenMacro();
    if ((macro.type === '按下播放' && refuseHeldMacro()) || refuseUnfitMacro(macro)) return;
    appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
  }
  state.设置改键(kind);
}

function pickedKind(): MouseRemapKind | undefined {
  const { 当前选择鼠标功能: tab, 火力键, 压枪键 } = appStore.state_鼠标改键;
  switch (tab) {
    case '组合键':
      return appStore.改键_组合键列表_全局.length > 0 ? tab : undefined;
    case '宏设置':
      return appStore.宏列表.includes(chosenMacro()) ? tab : undefined;
    case '功能':
      if (appStore.改键_选中的特殊按键) return '功能键';
      return appStore.改键_选中的鼠标按键 === null ? undefined : '鼠标按键';
    case '压枪':
      return appStore.getCurrentDevice().鼠标设置.枪械信息[压枪键.压枪键索引] ? '压枪键' : undefined;
    case '其他':
      return 火力键.选中的按键 !== null || 火力键.选中的鼠标按键 !== null ? '火力键' : undefined;
  }
}
