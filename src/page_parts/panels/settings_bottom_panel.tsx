import type { ReactNode } from 'react';
import { appStore } from '../../store';
import { useWindowKeys } from '../../ui_kit';
import './panels.css';

/** The white panel under the tabs. It lies above the dimmed page while it waits for what a key shall do. */
export function SettingsBottomPanel({ children }: { children?: ReactNode }) {
  const isHighlighted = waitsForFunction();
  useWindowKeys({ enabled: isHighlighted, preventDefault: false, onKeyDown: endHighlightByKey });
  return (
    <>
      {isHighlighted && <div className="page-dim" aria-hidden onClick={endHighlight} />}
      <div className="settings-panel" data-highlighted={isHighlighted || undefined}>
        {children}
      </div>
    </>
  );
}

/** The selected key waits for its new function: all but the panel is dimmed. */
export function waitsForFunction(): boolean {
  const key = appStore.当前选中按键_单键;
  if (!appStore.改键_显示高亮 || !key) return false;
  if (appStore.isPageOpen('键盘设置页')) return !!appStore.keyTab.givesFunctions;
  return appStore.isPageOpen('Fn层设置页') && !appStore.系统按键.has(key);
}

/** Fields and dialogs have a meaning of their own for it. */
function endHighlightByKey({ key, target, defaultPrevented }: KeyboardEvent) {
  const isTaken = defaultPrevented || (target as Element).closest('input, [aria-modal="true"]');
  if (key === 'Escape' && !isTaken) endHighlight();
}

export function endHighlight() {
  if (appStore.isHighlightKeyCells) {
    appStore.isHighlightKeyCells = false;
    return;
  }
  appStore.改键_显示高亮 = false;
  appStore.reset_键盘状态_UI层();
}
