/*
 * Binds the chosen macro to the selected key. MacroChoice stores the pick, and the confirm button
 * works while the key can be changed and that macro is still in appStore.宏列表.
 */
import type { UiMacro } from '../../../devices';
import { getStrings } from '../../../JSON';
import { chosenMacro, MacroChoice, PanelHead, refuseUnfitMacro } from '../../../page_parts';
import { appStore } from '../../../store';
import { LargeButton } from '../../../ui_kit';
import { canChangeSelectedKey } from './selected_key';

/** Plays a macro with the selected key. */
export function CustomKeyMacroPanel() {
  const canChange = canChangeSelectedKey();
  const chosen = chosenMacro();
  return (
    <>
      <PanelHead>
        <LargeButton
          text={getStrings().确认}
          disabled={!canChange || !appStore.宏列表.includes(chosen)}
          onClick={() => bind(chosen)}
        />
      </PanelHead>
      <MacroChoice
        editorText="宏编辑"
        canPick={canChange}
        onPick={(macro) => {
          appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
        }}
      />
    </>
  );
}

/**
 * 设置改键 is told only the type of binding, so the macro has to be in the store before the call. A
 * refused macro leaves both store and key untouched.
 */
function bind(macro: UiMacro) {
  if (refuseUnfitMacro(macro)) return;
  appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
  appStore.设置改键('宏设置');
}
