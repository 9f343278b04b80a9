import { useState } from 'react';
import { getStrings, type TextKey } from '../../../../JSON';
import { appStore } from '../../../../store';
import { DialogShell, OnOffSwitch, PlainButton, TextLabel, travelSliders } from '../../../../ui_kit';
import { PressTestSwitch } from '../key_test/press_test_switch';
import { DeadZoneDialog } from './dead_zone_dialog';
import { DistanceBox } from './distance_box';
import { heldStep, inMillimetres, setTravel, type TravelKind, travelRange } from './travel_values';
import type { TravelModeChoice } from './use_travel_mode';
import { useTravelSteps } from './use_travel_steps';

const { Press, Release } = travelSliders.TravelDistanceSettings;

/** Where a key triggers on its way down, and where it lets go on its way up. */
export function TravelPanel({ mode, preset, isOldFirmware }: TravelModeChoice) {
  const strings = getStrings();
  const state = appStore.state_行程设置;
  const steps = useTravelSteps();
  const [isDeadZoneOpen, setDeadZoneOpen] = useState(false);
  const keys = appStore.当前选中按键_多键;
  const isFixed = isOldFirmware && mode !== '自定义模式';
  const hasNoKeys = keys.length === 0;
  const isDisabled = isFixed || hasNoKeys || appStore.getIsTravelAndDeadZoneDisabled();
  const isApart = preset?.isApart ?? appStore.getIs单独设置按下抬起触发行程();
  const press = preset?.press ?? state.displayedPressValue;
  const lift = preset?.lift ?? state.displayedLiftValue;
  const [key] = keys;
  const isAdvancedKey =
    keys.length === 1 && !!key && appStore.getIs高级键改键(key) && !appStore.getIsSnapKey(key);

  const slider = (kind: TravelKind) => {
    const value = kind === 'lift' ? lift : press;
    const step = heldStep(kind === 'lift' ? state.抬起键程步进 : state.按下行程步进);
    const label = kind === 'lift' ? strings.抬起 : strings.按下;
    function drag(mm: number, isFinal: boolean) {
      steps.hold();
      setTravel(kind, mm, isFinal);
      if (isFinal) steps.write();
    }
    const Slider = kind === 'lift' ? Release : Press;
    return (
      <Slider
        travelDistance={value}
        deadzone={state.死区}
        topDeadzone={state.topDeadZone}
        min={state.按下行程最小值}
        max={state.按下行程最大值}
        step={step}
        str={isApart ? `${label}\n${inMillimetres(value)}` : inMillimetres(value)}
        disabled={isDisabled}
        onChange={drag}
        onIncreaseButtonClick={() => steps.move(kind, step)}
        onDecreaseButtonClick={() => steps.move(kind, -step)}
      />
    );
  };
  const field = (kind: TravelKind, label: TextKey) => {
    const value = kind === 'lift' ? lift : press;
    return (
      <div>
        <TextLabel type="辅助内容" text={strings[label]} />
        <DistanceBox
          value={value}
          {...travelRange()}
          step={heldStep(state.按下行程步进)}
          name={strings[label]}
          disabled={isDisabled}
          onChange={(mm) => setTravel(kind, mm)}
        />
      </div>
    );
  };

  return (
    <section className="travel-panel">
      {isAdvancedKey && <TextLabel type="提示文本" text={strings.当前按键已设置为高级键} wrap />}
      <div className="magnetic-group">
        <TextLabel type="小标题" text={strings.设置按键触发键程} />
        <TextLabel
          type="正文内容"
          text={hasNoKeys ? strings.未选择按键 : `${strings.已选择} ${keys.length} ${strings.个按键}`}
        />
        <div className="travel-dead-zones">
          <PlainButton
            h={32}
            text={strings.死区设定}
            disabled={isDisabled}
            onClick={() => setDeadZoneOpen(true)}
          />
        </div>
      </div>
      <div className="travel-sliders">
        <PressTestSwitch />
        <div className="travel-slider-pair" onPointerLeave={steps.write}>
          {slider(isApart ? 'press' : 'both')}
          {isApart && slider('lift')}
        </div>
        {!isFixed && (
          <div className="travel-fields">
            {field(isApart ? 'press' : 'both', '按下行程')}
            {isApart && field('lift', '抬起行程')}
          </div>
        )}
      </div>
      <div className="magnetic-group">
        <TextLabel type="正文内容" text={strings.单独设置按下抬起触发行程} wrap />
        <OnOffSwitch
          style={{ margin: 0 }}
          value={isApart}
          // Rapid trigger lets go of a key by the distance that it moved, not at a depth.
          disabled={isFixed || hasNoKeys || state.RT开启}
          onChange={() => appStore.setIs单独设置按下抬起触发行程()}
        />
      </div>
      {isDeadZoneOpen && (
        <DialogShell maxHeight="330px" onClose={() => setDeadZoneOpen(false)}>
          <DeadZoneDialog
            isOldFirmware={isOldFirmware}
            onCancel={() => setDeadZoneOpen(false)}
            onConfirm={() => setDeadZoneOpen(false)}
          />
        </DialogShell>
      )}
    </section>
  );
}
