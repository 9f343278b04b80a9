import { useEffect, useRef } from 'react';
import { getStrings } from '../../../JSON';
import { type MouseButton, mouseActionByLabel } from '../../../keys';
import { PanelScroll } from '../../../page_parts';
import { appStore } from '../../../store';
import { SpecialKeyIconCell, TextLabel, useFrameRefresh } from '../../../ui_kit';
import { bindingOf, mouseFunctions } from './mouse_bindings';
import { MousePanel } from './mouse_panel';

interface Choice {
  id?: string;
  button?: MouseButton;
}

function choose({ id, button }: Choice): void {
  appStore.改键_选中的特殊按键 = id ?? null;
  appStore.改键_选中的鼠标按键 = button ?? null;
}

const systemSleep = '系统睡眠';

/** Media, system and mouse functions for the selected button. At most one of all is chosen. */
export function FunctionKeyPanel() {
  useFrameRefresh();
  useFunctionOfButton();
  const strings = getStrings();
  const { 改键_选中的特殊按键: chosenId, 改键_选中的鼠标按键: chosenButton } = appStore;
  const hasSystemSleep = [9997, 9998].includes(appStore.getCurrentDeviceId() ?? 0);
  const toggle = (id: string) => choose(id === chosenId ? {} : { id });
  return (
    <MousePanel>
      <PanelScroll>
        <TextLabel type="小标题" text={strings.功能} />
        <div className="mouse-functions">
          {mouseFunctions
            .filter(({ isOffered }) => isOffered?.() ?? true)
            .map(({ id, icon }) => (
              <SpecialKeyIconCell
                key={id}
                type={icon}
                isCurrent={id === chosenId}
                onClick={() => toggle(id)}
              />
            ))}
          {hasSystemSleep && (
            <button
              type="button"
              className="mouse-function-text"
              aria-pressed={chosenId === systemSleep}
              onClick={() => toggle(systemSleep)}
            >
              {systemSleep}
            </button>
          )}
        </div>
        <TextLabel type="小标题" text={strings.鼠标功能} />
        <div className="mouse-functions">
          {Object.entries(mouseActionByLabel).map(([label, button]) => (
            <SpecialKeyIconCell
              key={label}
              type={label}
              isCurrent={button === chosenButton}
              onClick={() => choose(button === chosenButton ? {} : { button })}
            />
          ))}
        </div>
      </PanelScroll>
    </MousePanel>
  );
}

/** The panel opens with nothing chosen. From then on it shows what the selected button does. */
function useFunctionOfButton(): void {
  const button = appStore.state_鼠标改键.当前选择的鼠标按键;
  const { isLoading } = appStore;
  const isOpening = useRef(true);
  useEffect(() => {
    const config = isOpening.current ? undefined : bindingOf(button);
    isOpening.current = false;
    if (config?.type === 'ConfigFunction') choose({ id: config.key });
    else if (config?.type === 'ConfigMouse') choose({ button: config.key });
    else choose({});
  }, [button]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the mouse has taken something
  useEffect(() => {
    if (!appStore.isLoading) choose({});
  }, [isLoading]);
  useEffect(() => () => choose({}), []);
}
