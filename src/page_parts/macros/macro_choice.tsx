import type { UiMacro, UiMacroType } from '../../devices';
import { getStrings, type TextKey } from '../../JSON';
import { appStore } from '../../store';
import {
  CharacterKeyCell,
  IconButton,
  IntegerStepper,
  PlainButton,
  SelectableButton,
  TextLabel,
} from '../../ui_kit';
import { PanelScroll } from '../panels/panel_scroll';
import './macro_choice.css';

export interface MacroChoiceProps {
  /** of the button that opens the macro editor */
  editorText: TextKey;
  /** Something is selected that can play a macro. */
  canPick: boolean;
  onPick: (macro: UiMacro) => void;
  canSetMode?: boolean;
  /** Whether the mode may be taken; whoever says no tells why. */
  allowsMode?: (mode: UiMacroType) => boolean;
  leastRepeats?: number;
}

/** The repeat count takes 16 bits in a device. */
const mostRepeats = 65_535;

const playModes: [UiMacroType, TextKey][] = [
  ['循环次数', '循环'],
  ['使用指派按键切换开/关播放', '自动'],
  ['按下播放', '按下'],
];

/** The user's macros, and how the chosen one plays. That belongs to the macro and changes wherever it is bound next. */
export function MacroChoice(props: MacroChoiceProps) {
  const { editorText, canPick, onPick, canSetMode = canPick, allowsMode, leastRepeats = 0 } = props;
  const strings = getStrings();
  const macros = appStore.宏列表;
  const chosen = chosenMacro();
  return (
    <>
      <div className="macro-modes">
        <IconButton
          type="宏编辑"
          text={editorText}
          textSize={18}
          hideTextBelowWidth={0}
          onClick={openMacroEditor}
        />
        <div className="macro-ways" dir="auto">
          <TextLabel type="小标题" text={strings.播放方式} />
          {playModes.map(([mode, label]) => (
            <div key={mode} className="macro-mode">
              <SelectableButton
                text={strings[label]}
                w={76}
                h={32}
                isCurrent={chosen.type === mode}
                disabled={!canSetMode}
                onClick={() => {
                  if (allowsMode?.(mode) ?? true) appStore.setPlayback(chosenMacro(), { type: mode });
                }}
              />
              {mode === '循环次数' && (
                <IntegerStepper
                  name={strings.循环次数}
                  value={chosen.loopTime}
                  range={{ min: leastRepeats, max: mostRepeats }}
                  disabled={!canSetMode || chosen.type !== mode}
                  onChange={(loopTime) => appStore.setPlayback(chosenMacro(), { loopTime })}
                />
              )}
            </div>
          ))}
        </div>
      </div>
      <PanelScroll>
        <div className="panel-cells">
          {macros.length === 0 && <PlainButton text={strings.新建宏} onClick={beginMacro} />}
          {macros.map((macro) => (
            <CharacterKeyCell
              key={macro.id}
              text={macro.name}
              width="20ch"
              notSqure
              textOverflow="ellipsis"
              press={macro === chosen}
              disabled={!canPick}
              onClick={() => {
                appStore.改键_显示高亮 = false;
                onPick(macro);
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

function beginMacro() {
  appStore.createMacro();
  openMacroEditor();
}

/** As the list holds it now: the editor may have replaced the entry since it was chosen. */
export function chosenMacro(): UiMacro {
  const chosen = appStore.currentSelectedMacro_键盘设置_宏设置;
  return appStore.宏列表.find(({ id }) => id === chosen.id) ?? chosen;
}
