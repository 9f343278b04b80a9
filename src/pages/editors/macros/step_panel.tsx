/*
 * Shows the bar of the macro editor with the steps of the selected macro below it. The buttons
 * work on `appStore`, where `isRecord` decides which of them can be used. Adding and clearing give
 * the macro a new `event` list, which `Steps` draws with one `StepCell` for each step. Every step
 * object gets a key of its own, so a cell keeps its menu and editing state while others come and
 * go around it.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { UiMacroEvent } from '../../../devices';
import { getStrings } from '../../../JSON';
import { usePressOutside } from '../../../page_parts';
import { appStore, longestDelay } from '../../../store';
import { IconButton, IntegerStepper, MacroGrid, OnOffSwitch, TextLabel } from '../../../ui_kit';
import { barButton, barTextSize } from './macro_list';
import { startRecording } from './recorder';
import { addPosition, addStroke } from './step_actions';
import { StepCell } from './step_cell';

/** The steps of the macro, and what records and changes them. */
export function StepPanel() {
  const strings = getStrings();
  return (
    <section className="macro-steps">
      <header className="macro-bar">
        <RecordButton />
        <AddButton />
        <IconButton
          type="清空"
          text={strings.清空}
          {...barButton()}
          disabled={appStore.宏编辑.isRecord !== 'stop'}
          stopMouseDownEventPropagation
          onClick={() => {
            appStore.currentSelectMacro.event = [];
          }}
        />
        <FixedInterval />
        <IconButton
          type="保存"
          text={strings.保存}
          {...barButton()}
          disabled={appStore.宏编辑.isRecord === 'start'}
          stopMouseDownEventPropagation={appStore.宏编辑.isRecord === 'start'}
          onClick={() => void appStore.saveMacro()}
        />
      </header>
      <p className="macro-hint">{strings.设置完成之后请点击保存按钮保存宏}</p>
      <Steps />
    </section>
  );
}

function RecordButton() {
  const strings = getStrings();
  const { isRecord } = appStore.宏编辑;
  const shared = { ...barButton(), stopMouseDownEventPropagation: true };
  // Only `start` swaps in the button that stops. In the state `single` the start button stays
  // where it is, but disabled.
  if (isRecord === 'start')
    return (
      <IconButton
        key="stop"
        type="停止录制"
        text={strings.结束录制}
        {...shared}
        onClick={() => void appStore.stopRecording()}
      />
    );
  return (
    <IconButton
      key="start"
      type="开始录制"
      text={strings.开始录制}
      {...shared}
      disabled={isRecord === 'single'}
      onClick={startRecording}
    />
  );
}

function AddButton() {
  const strings = getStrings();
  const [isOpen, setIsOpen] = useState(false);
  const box = useRef<HTMLDivElement>(null);
  // The box holds the button as well as the menu. If the button counted as outside, pressing it
  // would close the menu and the click that follows would open it again.
  usePressOutside(isOpen, [box], () => setIsOpen(false));
  const choose = (add: () => void) => () => {
    setIsOpen(false);
    add();
  };
  return (
    <div ref={box} className="macro-add">
      <IconButton
        type="添加"
        text={strings.添加}
        {...barButton()}
        disabled={appStore.宏编辑.isRecord !== 'stop'}
        stopMouseDownEventPropagation
        onClick={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <div className="macro-add-menu">
          <button type="button" onClick={choose(addStroke)}>
            {strings.按键}
          </button>
          <button type="button" onClick={choose(addPosition)}>
            {strings.坐标}
          </button>
        </div>
      )}
    </div>
  );
}

/** One delay for all recorded steps in place of the measured ones. */
function FixedInterval() {
  const { 宏编辑 } = appStore;
  const isRecording = 宏编辑.isRecord !== 'stop';
  const name = getStrings().固定间隔;
  const textStyle = { fontSize: barTextSize() };
  // Shared by the switch and the text beside it, so that a click on either has the same effect.
  const toggle = () => {
    宏编辑.isFixed = !宏编辑.isFixed;
  };
  return (
    <div className="macro-interval">
      <OnOffSwitch name={name} value={宏编辑.isFixed} disabled={isRecording} onChange={toggle} />
      <button type="button" disabled={isRecording} onClick={toggle}>
        <TextLabel type="正文内容_黑底白字" text={name} wrap style={textStyle} />
      </button>
      <IntegerStepper
        name={name}
        value={宏编辑.fixedTime}
        range={{ min: 0, max: longestDelay }}
        disabled={isRecording || !宏编辑.isFixed}
        onChange={(time) => {
          宏编辑.fixedTime = time;
        }}
      />
      <TextLabel type="正文内容_黑底白字" text="ms" style={textStyle} />
    </div>
  );
}

function Steps() {
  const macro = appStore.currentSelectMacro;
  // A device plays a delay behind a step only.
  useLayoutEffect(() => {
    // Runs after each render, because edits can bring a delay to the front: deleting the first key
    // of "key, 10 ms, 20 ms, key" takes the 10 ms along and leaves the 20 ms first. One delay goes
    // at a time, so two in front need two passes. An empty list is left alone.
    if (macro.event[0]?.type === 'delay') macro.event = macro.event.slice(1);
  });
  // A step that waits for its key in the middle must stay in view.
  const growsAtEnd = appStore.宏编辑.isRecord === 'start' || macro.event.at(-1)?.type === 'editing';
  return (
    <MacroGrid autoScroll={growsAtEnd}>
      {macro.event.map((step) => (
        <StepCell
          key={keyOf(step)}
          step={step}
          look={`${appStore.keyboardLanguage}${JSON.stringify(step)}`}
        />
      ))}
    </MacroGrid>
  );
}

/** Steps have no id, and their places change. */
const keys = new WeakMap<UiMacroEvent, number>();
/**
 * Only counts up, so no two steps get the same number; the first step gets 1.
 */
let lastKey = 0;

/**
 * Finds the number by the step object. A step that is edited in place or moved keeps its cell,
 * while one that replaces another gets a new number and with it a fresh cell. The weak map doesn't
 * keep deleted steps in memory.
 */
function keyOf(step: UiMacroEvent): number {
  const key = keys.get(step) ?? ++lastKey;
  keys.set(step, key);
  return key;
}
