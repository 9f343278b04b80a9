import { useEffect, useRef } from 'react';
import { getStrings } from '../../../JSON';
import { PanelHead } from '../../../page_parts';
import { appStore, KeyboardHomePage } from '../../../store';
import {
  CharacterKeyCell,
  LargeButton,
  ScrollContainer,
  TextLabel,
  useFrameRefresh,
  useKeyCharacterSet,
  useScrollbarHover,
} from '../../../ui_kit';
import { QuickKeybindingDialog } from './quick_keybinding_dialog';
import { canChangeSelectedKey } from './selected_key';

const maxKeys = 3;
/** Small enough to show all letters and digits at once, in the smallest window too. */
const cellSide = 'clamp(2.75rem, 3.4vw, 3.5rem)';

/** Up to three keys that the selected key presses together. */
export function CustomKeyComboPanel() {
  useFrameRefresh();
  const { basic, extended } = useKeyCharacterSet().multilingualKeyCodeCellText;
  const scroll = useRef<HTMLDivElement>(null);
  const isScrollbarHovered = useScrollbarHover(scroll);
  useEffect(
    () => () => {
      appStore.isShowQuickKeybindingsDialogWindow = false;
    },
    [],
  );

  const strings = getStrings();
  const picked = appStore.改键_组合键列表_全局 ?? [];
  const hasQuickBindings =
    appStore.isSupportQuickKeybindings() && appStore.currentHomePageIndex !== KeyboardHomePage.Fn层设置页;

  return (
    <>
      <PanelHead hints={['组合键最多可选择3个字符']}>
        {hasQuickBindings && (
          <LargeButton
            text={strings.快捷改键}
            onClick={() => {
              appStore.isShowQuickKeybindingsDialogWindow = true;
            }}
          />
        )}
        <LargeButton
          text={strings.确认}
          disabled={!canChangeSelectedKey() || picked.length === 0}
          onClick={() => appStore.设置改键('组合键')}
        />
      </PanelHead>
      <ScrollContainer ref={scroll} $isScrollbarHovered={isScrollbarHovered} className="custom-keys-scroll">
        <KeyCells title={strings.基本字符} labels={basic} />
        <KeyCells title={strings.拓展字符} labels={extended} wrap />
      </ScrollContainer>
      {appStore.isShowQuickKeybindingsDialogWindow && <QuickKeybindingDialog />}
    </>
  );
}

interface KeyCellsProps {
  title: string;
  /** by key id, in the order of display */
  labels: Readonly<Record<string, string>>;
  wrap?: boolean;
}

function KeyCells({ title, labels, wrap = false }: KeyCellsProps) {
  const picked = appStore.改键_组合键列表_全局 ?? [];
  const canChange = canChangeSelectedKey();
  return (
    <section>
      <TextLabel type="小标题" text={title} />
      <div className="custom-keys-cells">
        {Object.entries(labels).map(([key, label]) => {
          const isPicked = picked.includes(key);
          return (
            <CharacterKeyCell
              key={key}
              keyCode={key}
              text={label}
              wrap={wrap}
              width={cellSide}
              height={cellSide}
              press={isPicked}
              disabled={!canChange || (!isPicked && picked.length >= maxKeys)}
              onClick={() => pick(key)}
            />
          );
        })}
      </div>
    </section>
  );
}

function pick(key: string) {
  if (appStore.改键_组合键列表_全局?.length) hideKeyBindingTip();
  appStore.改键_显示高亮 = false;
  appStore.handleClick_组合键(key);
}

/** The keyboard picture's tip about the old binding. */
function hideKeyBindingTip() {
  const tip = document.getElementById('key-binding-tip');
  if (tip) tip.style.display = 'none';
}
