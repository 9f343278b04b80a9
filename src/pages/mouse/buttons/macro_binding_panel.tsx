/*
 * Lets the user pick a macro for the selected mouse button. The pick is kept in the store, not in
 * component state, and picking the macro already chosen puts noMacro() back.
 */
import { useEffect } from 'react';
import type { UiMacro } from '../../../devices';
import { chosenMacro, MacroChoice } from '../../../page_parts';
import { appStore, noMacro } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { refuseHeldMacro } from './confirm_binding';
import { MousePanel } from './mouse_panel';

function choose(macro: UiMacro): void {
  appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
}

export function MacroBindingPanel() {
  useFrameRefresh();
  // The effect keyed on this value has only a cleanup, so the choice is dropped when the selection
  // changes and when the panel unmounts.
  const button = appStore.state_鼠标改键.当前选择的鼠标按键;
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was chosen for one button is not meant for the next
  useEffect(() => () => choose(noMacro()), [button]);
  return (
    <MousePanel>
      <MacroChoice
        editorText="添加编辑"
        canPick={button !== null}
        canSetMode
        leastRepeats={1}
        allowsMode={(mode) => mode !== '按下播放' || !refuseHeldMacro()}
        onPick={(macro) => choose(macro === chosenMacro() ? noMacro() : macro)}
      />
    </MousePanel>
  );
}
