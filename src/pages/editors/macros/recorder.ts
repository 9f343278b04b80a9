import { MacroUtil, recordedMacroCapacity, type UiMacroEvent } from '../../../devices';
import { tellError, tellMacroTooLong } from '../../../page_parts';
import { appStore } from '../../../store';
import { fillPlaceholder, type Placeholder } from './step_edits';

type Press = KeyboardEvent | MouseEvent;

/** Keys and buttons whose press was recorded and whose release is still to come. */
const held = new Set<string>();
/** Of the last recorded event in whole ms, 0 before the first one. */
let lastTimeStamp = 0;
let wasToldThatFull = false;

let capture = new AbortController();

/** Hears the window while the page is shown. Gives the function that takes every listener of the recorder away. */
export function listenForMacros(): () => void {
  const page = new AbortController();
  const listen = <Type extends keyof WindowEventMap>(
    type: Type,
    hear: (event: WindowEventMap[Type]) => void,
  ) => window.addEventListener(type, hear, { signal: page.signal });
  listen('keydown', (event) => record(event, 'down'));
  listen('keyup', (event) => record(event, 'up'));
  listen('mousedown', (event) => record(event, 'down'));
  listen('mouseup', (event) => record(event, 'up'));
  listen('contextmenu', (event) => {
    if (appStore.宏编辑.isRecord !== 'stop') event.preventDefault();
  });
  return () => {
    page.abort();
    capture.abort();
    if (appStore.宏编辑.isRecord !== 'stop') void appStore.stopRecording(false);
  };
}

/** Goes on behind the steps that are there. */
export function startRecording(): void {
  if (!appStore.currentSelectMacro.id) appStore.createMacro();
  const macro = appStore.currentSelectMacro;
  macro.event = macro.event.filter(({ type }) => type !== 'editing');
  held.clear();
  lastTimeStamp = 0;
  wasToldThatFull = false;
  appStore.宏编辑.isRecord = 'start';
}

function record(event: Press, action: 'down' | 'up'): void {
  const { isRecord, isFixed, fixedTime } = appStore.宏编辑;
  if (isRecord !== 'start' || leadsAway(event)) return;
  const input = MacroUtil.getEvent(event, action, lastTimeStamp);
  const { type, code, delay, isDown } = input;
  if (code || type === 'mouse') event.preventDefault();
  if (!code || held.has(code) === isDown) return;
  if (!MacroUtil.isPlayable(input)) {
    if (isDown) tellError('宏无法播放此按键');
    return;
  }

  const macro = appStore.currentSelectMacro;
  const steps = [...macro.event];
  if (delay !== undefined) steps.push({ type: 'delay', delay: isFixed ? fixedTime : delay });
  steps.push({ type, keyCode: code, isDown });
  if (MacroUtil.checkUiMacroListIsFull(steps)) {
    if (!wasToldThatFull) tellMacroTooLong(MacroUtil.totalSize(steps), recordedMacroCapacity);
    wasToldThatFull = true;
    return;
  }
  macro.event = steps;
  if (isDown) held.add(code);
  else held.delete(code);
  lastTimeStamp = Math.round(event.timeStamp);
}

/** A click in the menu ends the recording: a macro that ends with it would click wherever it is played. */
const leadsAway = ({ type, target }: Press) =>
  type === 'mousedown' && target instanceof Element && !!target.closest('nav');

/** Waits for one press of a key or button that macros can hold, which takes the placeholder's place. */
export function captureStroke(placeholder: Placeholder, { isAtEnd = false } = {}): void {
  appStore.宏编辑.isRecord = 'single';
  awaitPress((press) => {
    if (appStore.宏编辑.isRecord !== 'single') return;
    const stroke = strokeOf(press);
    if (!stroke) {
      tellError('宏无法播放此按键');
      captureStroke(placeholder, { isAtEnd });
      return;
    }
    const macro = appStore.currentSelectMacro;
    macro.event = fillPlaceholder(macro.event, placeholder, stroke);
    void appStore.stopRecording(press instanceof MouseEvent && !isAtEnd);
  });
}

function strokeOf(press: Press): UiMacroEvent[] | undefined {
  const input = MacroUtil.getEvent(press, 'down', 0);
  const { type, code } = input;
  if (!code || !MacroUtil.isPlayable(input)) return undefined;
  return [true, false].flatMap((isDown): UiMacroEvent[] => [
    { type, keyCode: code, isDown },
    { type: 'delay', delay: appStore.defaultMacroDelay },
  ]);
}

function awaitPress(take: (press: Press) => void): void {
  capture.abort();
  capture = new AbortController();
  const { signal } = capture;
  const hear = (press: Press) => {
    press.preventDefault();
    // Of a key that was down already.
    if (press instanceof KeyboardEvent && press.repeat) return;
    capture.abort();
    cancelWhatFollows(press);
    take(press);
  };
  window.addEventListener('keydown', hear, { signal });
  window.addEventListener('mousedown', hear, { signal });
}

/**
 * The rest of a captured press would still act: the release of "back" leaves the program, a click meets controls
 * that work again, and a key that is held repeats itself.
 */
function cancelWhatFollows(press: Press): void {
  const rest = new AbortController();
  capture = rest;
  const end = () => rest.abort();
  const options = { signal: rest.signal, capture: true };
  if (press instanceof KeyboardEvent) {
    const cancelRepeated = (event: KeyboardEvent) =>
      event.repeat && event.code === press.code && cancel(event);
    window.addEventListener('keydown', cancelRepeated, options);
    window.addEventListener('keyup', (event) => event.code === press.code && end(), options);
    return;
  }
  window.addEventListener(
    'mouseup',
    (event) => {
      event.preventDefault();
      // Click and menu follow in the same moment.
      setTimeout(end);
    },
    options,
  );
  for (const type of ['click', 'auxclick', 'contextmenu'] as const)
    window.addEventListener(type, cancel, options);
  // Its release was never heard.
  window.addEventListener('mousedown', end, options);
}

function cancel(event: Event): void {
  event.preventDefault();
  event.stopPropagation();
}
