import type { UiMacro, UiMacroType } from '../../../devices';
import { getStrings, type TextKey } from '../../../JSON';
import { macroFits, PanelHead, PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  CharacterKeyCell,
  IconButton,
  IntegerStepper,
  LargeButton,
  PlainButton,
  SelectableButton,
  TextLabel,
} from '../../../ui_kit';
import { canChangeSelectedKey } from './selected_key';

/** The repeat count takes 16 bits in a keyboard. */
const repeatRange = { min: 0, max: 65_535 };

/** Plays a macro with the selected key. Its play mode belongs to the macro and changes wherever that is bound next. */
export function CustomKeyMacroPanel() {
  const strings = getStrings();
  const canChange = canChangeSelectedKey();
  const macros = appStore.宏列表;
  const chosen = chosenMacro();

  return (
    <>
      <PanelHead>
        <LargeButton
          text={strings.确认}
          disabled={!canChange || !macros.includes(chosen)}
          onClick={() => bind(chosen)}
        />
      </PanelHead>
      <div className="custom-keys-play-modes">
        <IconButton type="宏编辑" text="宏编辑" onClick={openMacroEditor} />
        <TextLabel type="小标题" text={strings.播放方式} />
        <PlayMode mode="循环次数" label="循环" />
        <IntegerStepper
          value={chosen.loopTime}
          range={repeatRange}
          disabled={!canChange || chosen.type !== '循环次数'}
          onChange={(count) => {
            chosen.loopTime = count;
          }}
        />
        <PlayMode mode="使用指派按键切换开/关播放" label="自动" />
        <PlayMode mode="按下播放" label="按下" />
      </div>
      <PanelScroll>
        <div className="panel-cells">
          {macros.length === 0 && <PlainButton text={strings.新建宏} onClick={openMacroEditor} />}
          {macros.map((macro) => (
            <CharacterKeyCell
              key={macro.id}
              text={macro.name}
              width="20ch"
              notSqure
              textOverflow="ellipsis"
              press={macro === chosen}
              disabled={!canChange}
              onClick={() => {
                appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
                appStore.改键_显示高亮 = false;
              }}
            />
          ))}
        </div>
      </PanelScroll>
    </>
  );
}

function openMacroEditor() {
  appStore.openPage('宏编辑页');
}

function PlayMode({ mode, label }: { mode: UiMacroType; label: TextKey }) {
  const chosen = chosenMacro();
  return (
    <SelectableButton
      text={getStrings()[label]}
      w={76}
      h={32}
      isCurrent={chosen.type === mode}
      disabled={!canChangeSelectedKey()}
      onClick={() => {
        chosen.type = mode;
      }}
    />
  );
}

/** As the list holds it now: the editor may have replaced the entry since it was chosen. */
function chosenMacro(): UiMacro {
  const chosen = appStore.currentSelectedMacro_键盘设置_宏设置;
  return appStore.宏列表.find(({ id }) => id === chosen.id) ?? chosen;
}

function bind(macro: UiMacro) {
  if (!macroFits(macro)) return;
  appStore.currentSelectedMacro_键盘设置_宏设置 = macro;
  appStore.设置改键('宏设置');
}
