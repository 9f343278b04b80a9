import { appStore } from '../../store';

/** True while a page leaves the key alone. Knobs have no magnetic switch and no Fn function. */
export function isOutOfReach(key: string, isKnob: boolean): boolean {
  if (isKnob && (appStore.keyTab.picksSwitches || appStore.isFnLayer)) return true;
  return appStore.state_行程设置.is滚动行程滚轮 || !Object.hasOwn(appStore.keyboardState.keys, key);
}

/**
 * Notes where the pointer is, and tells whether it is over a key that the page deals with. It always gets away
 * from a key: one that moved out of reach meanwhile would stay marked.
 */
export function hoverKey(key: string, isOver: boolean, isKnob: boolean): boolean {
  const state = appStore.keyboardState.keys[key];
  const isHovered = isOver && !isOutOfReach(key, isKnob);
  if (state) state.isHover = isHovered;
  return isHovered;
}

/** With an older firmware a preset travel mode holds for the whole board. */
function isTravelPreset(): boolean {
  if (!appStore.keyTab.showsTravels || !appStore.hasFirstFirmware) return false;
  return appStore.getCurrentDevice().磁轴.磁轴键盘模式 !== 'custom';
}

/** A click on a key, or a drag over it: selects it, or ends its selection. */
export function toggleKeySelection(key: string): void {
  const { keys } = appStore.keyboardState;
  const state = keys[key];
  if (!state || isTravelPreset()) return;
  const isSeveral = appStore.按键选择方式 !== '单选';

  if (state.isSelected) {
    state.isSelected = false;
    if (appStore.当前选中按键_单键 === key) appStore.set当前选中按键(null);
    appStore.selectedKeys = isSeveral ? appStore.selectedKeys.filter((other) => other !== key) : [];
    appStore.改键_显示高亮 = false;
    return;
  }

  if (isSeveral) {
    const selected = appStore.selectedKeys;
    if (!selected.includes(key)) appStore.selectedKeys = [...selected, key];
  } else {
    for (const other of Object.values(keys)) other.isSelected = false;
    appStore.selectedKeys = [];
    appStore.改键_显示高亮 = true;
    appStore.取消高亮_高级键_首页_选择按键();
  }
  state.isSelected = true;
  appStore.set当前选中按键(key);
}
