/*
 * Lets one special function or one mouse button be chosen and bound to the selected key. The
 * choice lives in two store fields, of which at most one is not null after choose has run. Tiles
 * change them through pick, and the confirm button reads them to tell 设置改键 which type of binding
 * to write.
 */
import { useEffect } from 'react';
import { getStrings } from '../../../JSON';
import { type MouseButton, mouseActionByLabel } from '../../../keys';
import { PanelHead, PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  LargeButton,
  SpecialKeyIconCell,
  specialKeyNames,
  TextLabel,
  useFrameRefresh,
} from '../../../ui_kit';
import { canChangeSelectedKey } from './selected_key';

/** Media, system and mouse functions for the selected key. At most one of all is chosen. */
export function CustomKeyFunctionPanel() {
  useFrameRefresh();
  // The effect does nothing on mount; its cleanup sets both fields to null on leaving, so a choice
  // that was not confirmed is not waiting when the panel opens again.
  useEffect(() => () => choose({}), []);

  const strings = getStrings();
  const canChange = canChangeSelectedKey();
  const chosenFunction = appStore.改键_选中的特殊按键;
  const chosenButton = appStore.改键_选中的鼠标按键;
  const cell = { page: 'keyboard' as const, disabled: !canChange };

  return (
    <>
      <PanelHead>
        <LargeButton
          text={strings.确认}
          disabled={!canChange || (chosenFunction === null && chosenButton === null)}
          onClick={() => appStore.设置改键(chosenButton === null ? '功能键' : '鼠标按键')}
        />
      </PanelHead>
      <PanelScroll>
        <div className="custom-keys-functions">
          <TextLabel type="小标题" text={strings.功能} />
          <div>
            {specialKeyNames.map((name) => (
              <SpecialKeyIconCell
                key={name}
                {...cell}
                type={name}
                isCurrent={name === chosenFunction}
                onClick={() => pick({ name })}
              />
            ))}
          </div>
          <TextLabel type="小标题" text={strings.鼠标功能} />
          <div>
            {Object.entries(mouseActionByLabel).map(([name, button]) => (
              <SpecialKeyIconCell
                key={name}
                {...cell}
                type={name}
                isCurrent={button === chosenButton}
                onClick={() => pick({ button })}
              />
            ))}
          </div>
        </div>
      </PanelScroll>
    </>
  );
}

function pick(choice: Choice) {
  choose(choice);
  appStore.改键_显示高亮 = false;
}

/**
 * One of the two is given for a tile, neither to clear the choice.
 */
interface Choice {
  name?: string;
  button?: MouseButton;
}

/**
 * Both fields are written each time, which is what makes the choices exclusive: { button:
 * MouseButton.Left } sets the special key to null and the mouse button to Left, so confirm writes
 * a 鼠标按键. With ?? a button value of 0 would be kept.
 */
function choose({ name, button }: Choice) {
  appStore.改键_选中的特殊按键 = name ?? null;
  appStore.改键_选中的鼠标按键 = button ?? null;
}
