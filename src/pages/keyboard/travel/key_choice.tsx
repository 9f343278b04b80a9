/*
 * Offers dragging, selecting all and clearing as ways to choose keys. The store holds the current
 * way, and both highlighted buttons are derived from it, so at most one is marked.
 */
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { PlainButton, SelectableButton, TextLabel } from '../../../ui_kit';

/** Chooses keys on the picture one after the other, or all of them at once. */
export function KeyChoice({ w = 76, h = 32 }: { w?: number; h?: number }) {
  const strings = getStrings();
  const choice = appStore.按键选择方式;
  return (
    <div className="magnetic-group">
      <TextLabel type="正文内容" text={strings.按键选择方式} />
      <SelectableButton
        w={w}
        h={h}
        text={strings.拖选}
        isCurrent={choice === '拖选'}
        onClick={() => {
          appStore.switchSelectionMode('拖选');
        }}
      />
      <SelectableButton
        w={w}
        h={h}
        text={strings.全选}
        isCurrent={choice === '全选'}
        onClick={() => {
          appStore.selectAll();
          appStore.switchSelectionMode('全选');
        }}
      />
      <PlainButton
        h={h}
        text={strings.取消选择}
        onClick={() => {
          // Clearing also returns to dragging; otherwise the button for all keys would stay marked
          // with nothing selected.
          appStore.取消选择();
          appStore.switchSelectionMode('拖选');
        }}
      />
    </div>
  );
}
