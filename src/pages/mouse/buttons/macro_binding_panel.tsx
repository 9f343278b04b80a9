import { useEffect } from 'react';
import type { UiMacro } from '../../../devices';
import { chosenMacro, MacroChoice } from '../../../page_parts';
import { appStore } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { refusesHeldMacro } from './confirm_binding';
import { MousePanel } from './mouse_panel';

const noMacro = (): UiMacro => ({ id: '', name: '', delay: 0, loopTime: 0, type: '循环次数', event: [] });

function choose(macro: UiMacro): void {
  appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
}

export function MacroBindingPanel() {
  useFrameRefresh();
  useEffect(() => () => choose(noMacro()), []);
  return (
    <MousePanel>
      <MacroChoice
        editorText="添加编辑"
        canPick={appStore.state_鼠标改键.当前选择的鼠标按键 !== null}
        canSetMode
        leastRepeats={1}
        allowsMode={(mode) => mode !== '按下播放' || !refusesHeldMacro()}
        onPick={(macro) => choose(macro === chosenMacro() ? noMacro() : macro)}
      />
    </MousePanel>
  );
}
