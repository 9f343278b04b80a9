/*
 * Sets how the current macro is played: a number of times, switched on and off by its key, or
 * while pressed. Choices go straight into the macro object in the store, and recording locks them
 * all.
 */
import type { UiMacroType } from '../../../devices';
import { getStrings, type TextKey } from '../../../JSON';
import { appStore } from '../../../store';
import { IntegerStepper, RadioButton } from '../../../ui_kit';

/** How a device plays the macro. */
export function PlayModeCard() {
  const macro = appStore.currentSelectMacro;
  const isRecording = appStore.宏编辑.isRecord !== 'stop';
  const mode = (type: UiMacroType, text: TextKey) => (
    <RadioButton
      text={text}
      isSelected={macro.type === type}
      disabled={isRecording}
      onClick={() => {
        // The loop count is kept when another mode is chosen; its stepper is merely disabled.
        macro.type = type;
      }}
    />
  );
  return (
    <section className="macro-playback">
      <div>
        {mode('循环次数', '循环次数')}
        <IntegerStepper
          key={macro.id}
          name={getStrings().循环次数}
          value={macro.loopTime}
          // The remap page allows 0, which must not change by being looked at.
          range={{ min: Math.min(1, macro.loopTime), max: 65_535 }}
          disabled={isRecording || macro.type !== '循环次数'}
          onChange={(count) => {
            // A macro at 0 has a range from 0; once set to 3, its next render starts the range at
            // 1.
            macro.loopTime = count;
          }}
        />
      </div>
      {mode('使用指派按键切换开/关播放', '使用指派按键切换开关播放')}
      {mode('按下播放', '按下播放')}
    </section>
  );
}
