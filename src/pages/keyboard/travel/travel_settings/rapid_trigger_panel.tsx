/*
 * Switches rapid trigger on or off and sets the distances that trigger and reset a key. Values
 * come from the preset when the chosen mode has one, otherwise from the store's travel state.
 * Depending on that and on a switch for separate values, it shows one shared distance or one each
 * for pressing and lifting. Old firmware accepts edits only in custom mode, and other attempts
 * lead to a message.
 */
import { getStrings, type TextKey } from '../../../../JSON';
import { HelpMark, tellInfo } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { OnOffSwitch, TextLabel, travelSliders } from '../../../../ui_kit';
import { DistanceBox } from './distance_box';
import {
  heldStep,
  inMillimetres,
  noteChange,
  setRapidTriggerDistance,
  type TravelKind,
} from './travel_values';
import type { TravelModeChoice } from './use_travel_mode';

/** Triggers and resets a key by the distance that it moves, wherever it is. */
export function RapidTriggerPanel(travelMode: TravelModeChoice) {
  const { preset } = travelMode;
  const strings = getStrings();
  const state = appStore.state_行程设置;
  const hasNoKeys = appStore.selectedKeys.length === 0;
  // With ??, a preset that says false still wins over the store; only a missing one falls through.
  const isOn = preset?.hasRapidTrigger ?? state.RT开启;
  // A preset always shows both distances, and its switch for separating them is hidden.
  const isApart = !!preset || state.is单独设置按下抬起行程_RT;

  function toggle(next: boolean) {
    // A preset handles the change itself, so the store's own state stays untouched.
    if (preset) return travelMode.setPresetRapidTrigger(next);
    state.switchRapidTrigger(next);
    // The state above changes in any case, but 设置RT is called only if noteChange agrees.
    if (noteChange()) appStore.设置RT(next);
  }

  return (
    <section className="travel-panel">
      <div className="magnetic-group">
        <TextLabel type="小标题" text={strings.全程连续快速触发RT} wrap />
        <HelpMark text="弹窗_全程快速触发提示文本" position="top" />
        <OnOffSwitch
          name={strings.全程连续快速触发RT}
          style={{ margin: 0 }}
          value={isOn}
          disabled={hasNoKeys}
          onClick={() => {
            appStore.isHighlightKeyboard = false;
          }}
          onChange={toggle}
        />
      </div>
      {isOn && !preset && (
        <div className="magnetic-group">
          <TextLabel type="正文内容" text={strings.单独设置按键再次按下触发和松开重置行程} wrap />
          <OnOffSwitch
            name={strings.单独设置按键再次按下触发和松开重置行程}
            style={{ margin: 0 }}
            value={isApart}
            onChange={(next) => {
              state.is单独设置按下抬起行程_RT = next;
            }}
          />
        </div>
      )}
      {isOn && !isApart && (
        <Distance {...travelMode} kind="both" caption="再次按下按键触发和松开按键重置所需的行程" />
      )}
      {isOn && isApart && (
        <>
          <Distance {...travelMode} kind="press" caption="再次按下按键触发所需的行程" />
          <Distance {...travelMode} kind="lift" caption="松开按键重置所需的行程" />
        </>
      )}
    </section>
  );
}

interface DistanceProps extends TravelModeChoice {
  kind: TravelKind;
  caption: TextKey;
}

/** Older firmware takes this much, whatever the catalogue says. */
const longestOfOldFirmware = 2.5;

function Distance({ kind, caption, preset, mode, isOldFirmware }: DistanceProps) {
  const text = getStrings()[caption];
  const state = appStore.state_行程设置;
  const isLift = kind === 'lift';
  // The shared kind 'both' is not a lift, so it shows the press value and uses the press limits,
  // step and slider.
  const value = isLift
    ? (preset?.fireLift ?? state.RT抬起_当前值)
    : (preset?.firePress ?? state.RT按下_当前值);
  const min = heldStep(isLift ? state.RT抬起_最小值 : state.RT按下_最小值);
  const max = isOldFirmware ? longestOfOldFirmware : isLift ? state.RT抬起_最大值 : state.RT按下_最大值;
  const step = heldStep(isLift ? state.RT抬起_步进 : state.RT按下_步进);
  const hasNoKeys = appStore.selectedKeys.length === 0;
  // On old firmware the distances can be changed in custom mode only; newer firmware allows it in
  // every mode.
  const isFixed = isOldFirmware && mode !== '自定义模式';
  const Slider = isLift ? travelSliders.RT_Release : travelSliders.RT_Press;

  function change(mm: number, isFinal: boolean) {
    // While the value is fixed, a slider's intermediate changes are ignored and just the final one
    // brings up the message, so a single drag does not ask again and again.
    if (!isFixed) setRapidTriggerDistance(kind, mm, isFinal);
    else if (isFinal) askForCustomMode();
  }
  return (
    <fieldset className="rapid-trigger-distance" aria-label={text}>
      <TextLabel type="辅助内容" text={text} />
      <div className="rapid-trigger-range">
        <span>{min}mm</span>
        <DistanceBox
          value={value}
          min={min}
          max={max}
          step={step}
          name={text}
          disabled={hasNoKeys}
          onRefuse={isFixed ? askForCustomMode : undefined}
          onChange={(mm) => setRapidTriggerDistance(kind, mm)}
        />
        <Slider
          name={text}
          value={value}
          min={min}
          max={max}
          step={step}
          str={inMillimetres(value)}
          disabled={hasNoKeys}
          onChange={change}
        />
        <span>{max}mm</span>
      </div>
    </fieldset>
  );
}

const askForCustomMode = () => tellInfo('请先切换到自定义模式');
