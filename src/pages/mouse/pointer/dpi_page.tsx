/*
 * Shows the DPI stages as a list to choose from, beside the controls of the stage in use.
 * Mouse_DPI设置 reads dpiStages at each render and hands the same stages and operations to StageList
 * and StageControls. On a mouse with two axes each axis has its own slider unless they are kept in
 * step; otherwise one value sets both. The wish to keep them in step lives only in StageControls,
 * while the values belong to the settings of the device.
 */
import { useState } from 'react';
import { getStrings } from '../../../JSON';
import { LightColourButton } from '../../../page_parts';
import { appStore } from '../../../store';
import { LargeButton, OnOffSwitch, PlainButton, RadioButton, TextLabel, toHexColor } from '../../../ui_kit';
import { SettingCard } from '../setting_card';
import { DpiControl } from './dpi_control';
import { type DpiStages, dpiStages } from './dpi_stages';

/**
 * A device type without other counts as having one axis.
 */
export const hasTwoAxes = () => !!appStore.getCurrentDevice().deviceType.other?.hasTwoAxes;

/** One stage at a time, with an axis each where the mouse has them. */
export function Mouse_DPI设置({ onBack }: { onBack?: () => void }) {
  const strings = getStrings();
  const dpi = dpiStages();
  // Undefined when there are no stages or the index lies past them; then only the list is shown.
  // The key of StageControls below is the index, so choosing another stage starts its state
  // afresh.
  const stage = dpi.stages[dpi.current];
  return (
    <SettingCard
      title="DPI设置"
      titleButtons={
        <>
          {onBack && <PlainButton w={160} h={44} text={strings.DPI调节} onClick={onBack} />}
          <LargeButton text={strings.重置所有DPI} onClick={dpi.reset} />
        </>
      }
    >
      <div className="dpi-page">
        <StageList {...dpi} />
        {stage && <StageControls key={dpi.current} {...dpi} stage={stage} />}
      </div>
    </SettingCard>
  );
}

/**
 * A click anywhere on the left part of a row chooses the stage, as the radio button has no handler
 * of its own. On a stage that is off, choose reports an error and leaves the current one. x alone
 * tells whether a stage is on, as turn writes both axes.
 */
function StageList({ stages, current, choose, turn }: DpiStages) {
  const isSplit = hasTwoAxes();
  return (
    <div className="dpi-list" role="radiogroup">
      {stages.map(({ x, y, rgb }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a stage is its place
        <div key={place} className="dpi-list-row" data-off={x === 0 || undefined}>
          {/* biome-ignore lint/a11y/noStaticElementInteractions: the radio button in it is the control */}
          {/* biome-ignore lint/a11y/useKeyWithClickEvents: the radio button in it is the control */}
          <div className="dpi-list-stage" onClick={() => choose(place)}>
            <RadioButton name={`DPI ${place + 1}`} isSelected={place === current} disabled={x === 0} />
            <span className="dpi-list-value">
              {isSplit ? (
                <>
                  <span>x: {x}</span>
                  <hr />
                  <span>y: {y}</span>
                </>
              ) : (
                <span>dpi: {x}</span>
              )}
            </span>
            <span className="dpi-list-colour" style={{ background: toHexColor(rgb) }} />
          </div>
          <OnOffSwitch
            name={`DPI ${place + 1}`}
            style={{ margin: 0 }}
            value={x !== 0}
            onChange={(isOn) => turn(place, isOn)}
          />
        </div>
      ))}
    </div>
  );
}

function StageControls({ stage, ...dpi }: DpiStages & { stage: DpiStages['stages'][number] }) {
  const { x, y, rgb } = stage;
  const strings = getStrings();
  // Read only when the controls are mounted: a stage with 800 on both axes starts in step, one
  // with 400 and 700 does not.
  const [wantsStep, setWantsStep] = useState(x === y);
  // Another profile may have both axes of its own at the same stage.
  const isInStep = wantsStep && x === y;
  const isSplit = hasTwoAxes();
  // With a single axis the one slider is used whatever wantsStep says, and it sets x and y
  // together.
  const isOneValue = isInStep || !isSplit;
  const disabled = x === 0;
  const { current: place, setValue } = dpi;
  // Moving one axis gives up the step first. Otherwise the two sliders would merge as soon as x
  // happened to reach the value of y. Just the moved axis is passed on, and setValue leaves the
  // other as it is.
  const setAxis = (axis: 'x' | 'y') => (value: number) => {
    setWantsStep(false);
    setValue(place, { [axis]: value });
  };
  return (
    <div className="dpi-controls" data-off={disabled || undefined}>
      <TextLabel
        type="提示文本"
        wrap
        text={strings.指鼠标移动每英寸点数DPI值鼠标滑动距离相同时DPI越高指针在屏幕移动距离越远}
      />
      <TextLabel
        type="提示文本"
        wrap
        text={strings.可通过拖动下方滑块改变DPI值也可以在输入框直接输入想要设置的DPI值}
      />
      {isSplit && (
        <div className="setting-row">
          <TextLabel type="正文内容" text={strings.轴同步} />
          <OnOffSwitch
            name={strings.轴同步}
            style={{ margin: 0 }}
            value={isInStep}
            disabled={disabled}
            onChange={(isOn) => {
              // y takes the value of x, so 400 and 700 become 400 and 400. Without this, isInStep
              // would stay false, as it also asks for equal axes. Switching off changes no value.
              if (isOn && x !== y) setValue(place, { y: x });
              setWantsStep(isOn);
            }}
          />
        </div>
      )}
      {!isOneValue && (
        <section>
          <TextLabel type="正文内容" text={strings.X轴} />
          <div className="dpi-stage">
            <DpiControl {...dpi} name={strings.X轴} value={x} disabled={disabled} onChange={setAxis('x')} />
          </div>
        </section>
      )}
      <section>
        {(!isSplit || !isInStep) && <TextLabel type="正文内容" text={isSplit ? strings.Y轴 : 'DPI'} />}
        <div className="dpi-stage">
          <DpiControl
            {...dpi}
            name={isSplit && !isInStep ? strings.Y轴 : 'DPI'}
            value={isOneValue ? x : y}
            disabled={disabled}
            onChange={isOneValue ? (value) => setValue(place, { x: value, y: value }) : setAxis('y')}
          >
            <LightColourButton color={rgb} onChange={(colour) => dpi.setColour(place, colour)} />
          </DpiControl>
        </div>
      </section>
    </div>
  );
}
