/*
 * Runs closeWindow through three situations and expects a question in just one of them: unsaved
 * edits while isAutoHide is not set. In the other two the shell is called once, without a
 * question.
 */
import { expect, test, vi } from 'vitest';
import { appStore } from '../../store';
import { ShellBridge } from '../shell/shell_bridge';
import { closeWindow } from './closing_question';
import { frameState } from './frame_state';

test.each([
  { isUnsaved: true, isHidden: false, asks: true },
  { isUnsaved: true, isHidden: true, asks: false },
  { isUnsaved: false, isHidden: false, asks: false },
])('closing with $isUnsaved edits, into the tray: $isHidden, asks: $asks', async (situation) => {
  // The spy outlives a single case, so its calls are reset; otherwise the counts of earlier cases
  // would add up.
  const close = vi.spyOn(ShellBridge, 'operateShellWindow').mockReset().mockResolvedValue();
  vi.spyOn(appStore, 'hasUnsavedGuns').mockReturnValue(situation.isUnsaved);
  // Storage and frameState are shared by the cases too, and each must start without the traces of
  // the one before.
  localStorage.clear();
  if (situation.isHidden) localStorage.setItem('isAutoHide', 'true');
  frameState.isClosingQuestioned = false;

  await closeWindow();
  expect(frameState.isClosingQuestioned).toBe(situation.asks);
  // Asking and closing exclude each other: as long as the question stands, the shell must not have
  // been called.
  expect(close).toHaveBeenCalledTimes(situation.asks ? 0 : 1);
});
