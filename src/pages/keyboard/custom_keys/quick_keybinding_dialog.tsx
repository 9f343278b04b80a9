/*
 * Shows a switch that sets the opposite of the current WASD swap at once, with no confirm step.
 */
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { DialogShell, OnOffSwitch, TextLabel } from '../../../ui_kit';

/** Lets W, A, S, D and the arrow keys change places. */
export function QuickKeybindingDialog() {
  const strings = getStrings();
  return (
    <DialogShell
      onClose={() => {
        // The flag lives in the store because the combination panel opens the dialog with it, and
        // clears it too when that panel is left.
        appStore.isShowQuickKeybindingsDialogWindow = false;
      }}
    >
      <div className="custom-keys-swap">
        <TextLabel type="正文内容_黑底白字" text={strings.切换WASD} />
        <OnOffSwitch
          name={strings.切换WASD}
          value={appStore.getWASDSwap()}
          onChange={() => appStore.setWASDSwap(!appStore.getWASDSwap())}
        />
      </div>
      <TextLabel type="提示文本" text={strings.切换WASD提示文本} wrap />
    </DialogShell>
  );
}
