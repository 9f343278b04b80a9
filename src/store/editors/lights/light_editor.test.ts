/*
 * Drives the per-key light editor through the shared `appStore`, with an attached keyboard of
 * three keys in place of a real one. Each test starts from a new device and a new editor state,
 * acts by pen strokes or editor calls, and then reads the frames, the colours of the keyboard
 * picture or the request fields of the device. Warnings to the user are collected in `messages`.
 * The later tests cover saved works, from encoding to opening and sending, and the small preview
 * picture.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { deflateRaw } from '../../../common';
import { toastRequests } from '../../../driver_link';
import { keyLightThreePicturesUserColor } from '../../../keys';
import { appStore, type LightFrame, LightSettingsSubpage, type WJ } from '../..';
import { attachKeyboard } from '../../test_support/attach_keyboard';
import { encodeLightWork } from './light_work_codec';
import { drawFrame, gifDelay } from './preview_picture';

const red = 0xff0000;
const blue = 0x0000ff;
let device: WJ;
const messages: string[] = [];
const listen = ({ message }: { message: string }) => messages.push(message);

// Frames and undo steps live on the device, pen and layer numbers in the page state, so both are
// made anew; otherwise one test would leak into the next.
beforeEach(() => {
  appStore.deviceDic = {};
  device = attachKeyboard(appStore, { lightLayout: keyLightThreePicturesUserColor });
  appStore.keyboardState = appStore.initKeyboardState(['KeyA', 'KeyB', 'KeyC']);
  appStore.state_lightCustomizationPage = appStore.createLightCustomizationPageState();
  editor().penColor = red;
  messages.length = 0;
  toastRequests.subscribe(listen);
});
afterEach(() => toastRequests.unsubscribe(listen));

const editor = () => appStore.state_lightCustomizationPage;
/**
 * One press drawn across several keys: only the first key is touched with `true`, which marks the
 * start of the stroke.
 */
const stroke = (...keys: string[]) => {
  for (const [place, key] of keys.entries()) editor().touchKey(key, place === 0);
};
/** The lit keys of each frame, such as "A BC". */
const lit = () =>
  editor()
    .totalFrames.map(({ allKey }) => allKey.flatMap(({ key, rgb }) => (rgb ? [key.slice(3)] : [])).join(''))
    .join(' ');
const shown = () => Object.values(appStore.keyboardState.keys).map(({ keyColor }) => keyColor);
const selected = () =>
  Object.keys(appStore.keyboardState.keys).filter((key) => appStore.keyboardState.keys[key]!.isSelected);
/**
 * Colours count from 1, so that no frame is dark. The setter ignores a list above 255 and leaves
 * the old one.
 */
const fill = (count: number) => {
  editor().totalFrames = Array.from({ length: count }, (_, rgb) => frameOf(rgb + 1));
};
/**
 * Lists only KeyA, unlike the frames that the pen makes, which list all three keys.
 */
const frameOf = (rgb: number, delay = 50): LightFrame => ({ allKey: [{ key: 'KeyA', rgb }], delay });

describe('the pen', () => {
  test('brings each key into the frame at once, and adds those that a foreign frame lacks', () => {
    stroke('KeyA', 'KeyB');
    expect(editor().totalFrames).toEqual([
      { allKey: ['KeyA', 'KeyB', 'KeyC'].map((key, at) => ({ key, rgb: at < 2 ? red : 0 })), delay: 50 },
    ]);
    editor().totalFrames = [frameOf(blue)];
    stroke('KeyC');
    expect(shown()).toEqual([blue, 0, red]);
    expect(lit()).toBe('AC');
  });

  // The stroke begins on a frame with C lit. In the first mode the first key's frame keeps that C
  // and later frames hold their own key alone; in the second mode the keys add up, and C makes a
  // frame although it is lit already. Two touches of B in a row count once. A single undo takes
  // back the whole stroke.
  test.each([
    { mode: '自动生成帧动画', keys: 'KeyA KeyB KeyB KeyC KeyB', frames: 'C AC B C B' },
    { mode: '自动补帧', keys: 'KeyA KeyB KeyB KeyC', frames: 'C AC ABC ABC' },
  ] as const)('in the mode $mode makes a frame of each key', ({ mode, keys, frames }) => {
    stroke('KeyC');
    editor().automaticMode = mode;
    stroke(...keys.split(' '));
    expect(lit()).toBe(frames);
    expect(editor().currentIndex).toBe(frames.split(' ').length - 1);
    editor().undo();
    expect(lit()).toBe('C');
  });

  test.each([
    { mode: '自动生成帧动画', last: '' },
    { mode: '自动补帧', last: 'BC' },
  ] as const)('warns once where $mode finds no room', ({ mode, last }) => {
    // The list is full and its last frame is dark, so `last` tells what the stroke still painted
    // there. Three keys find no room, yet only one warning may come.
    fill(255);
    editor().selectFrame(254);
    editor().clearCurrentFrame();
    editor().automaticMode = mode;
    stroke('KeyB', 'KeyC', 'KeyB');
    expect(editor().totalFrames).toHaveLength(255);
    expect(lit().split(' ')[254]).toBe(last);
    expect(messages).toEqual(['帧数超过最大帧数,最多只能添加255帧']);
  });

  test('takes a colour from a key, and does nothing else until the next press', () => {
    stroke('KeyB');
    appStore.reset_键盘状态_UI层();
    const before = editor().totalFrames;
    Object.assign(editor(), { penColor: blue, penColorPickerOn: true, automaticMode: '自动补帧' });
    stroke('KeyB', 'KeyA', 'KeyC');
    // `toBe` asks for the very same list, so not even an equal copy was stored. The one undo step
    // is that of the first stroke.
    expect(editor().totalFrames).toBe(before);
    expect(editor()).toMatchObject({ penColor: red, penColorPickerOn: false });
    expect(selected()).toEqual(['KeyB']);
    expect(editor().undoList).toHaveLength(1);
    editor().automaticMode = undefined;
    stroke('KeyA');
    expect(lit()).toBe('AB');
  });
});

describe('frames', () => {
  test('ten steps lead back to the first state, and forward again', () => {
    const steps = ['KeyA', 'KeyB', 'KeyC'].map((key) => () => stroke(key));
    // Ten operations, as many as the undo list holds; one more would push out the first state.
    const operations = [
      ...steps,
      editor().addFrame,
      steps[0]!,
      editor().addFrame,
      editor().copyPreviousFrame,
      editor().removeCurrentFrame,
      () => editor().setFrameDelay(0, 7),
      editor().clearAllFrames,
    ];
    const states = operations.map((operate) => {
      // Some operations note the state themselves as well. That second note adds nothing, because
      // list and index are still the same.
      editor().addUndoList();
      const before = [editor().totalFrames, editor().currentIndex];
      operate();
      return before;
    });
    const end = editor().totalFrames;
    for (const before of states.toReversed()) {
      editor().undo();
      expect([editor().totalFrames, editor().currentIndex]).toEqual(before);
    }
    // An eleventh undo finds no step left and changes nothing.
    editor().undo();
    expect(editor().totalFrames).toEqual([]);
    for (const _ of operations) editor().redo();
    // Steps keep references, so redoing everything ends at the very list that was there before.
    expect(editor().totalFrames).toBe(end);
  });

  // A new stroke does not empty the redo list. After the undo, AB waits there; drawing C gives AC;
  // redo shows AB and notes AC, so undo leads to AC and then to A.
  test('what came after a step back and what was drawn on from there can both be had again', () => {
    for (const key of ['KeyA', 'KeyB']) stroke(key);
    editor().undo();
    stroke('KeyC');
    editor().redo();
    expect(lit()).toBe('AB');
    editor().undo();
    expect(lit()).toBe('AC');
    editor().undo();
    expect(lit()).toBe('A');
  });

  // The first removal empties the list, and the later calls change nothing. The undo list then
  // ends with A and an empty state; undo skips the empty one, as it equals what is on show, and
  // lands on A.
  test('one press of "undo" brings back what was deleted, however often that was pressed', () => {
    stroke('KeyA');
    for (const operate of [
      editor().removeCurrentFrame,
      editor().removeCurrentFrame,
      editor().clearAllFrames,
    ]) {
      editor().addUndoList();
      operate();
    }
    editor().undo();
    expect(lit()).toBe('A');
  });

  test('a new one comes after the current one, and there are 255 at most', () => {
    editor().addFrame();
    stroke('KeyA');
    editor().addFrame();
    editor().selectFrame(0);
    expect(shown()).toEqual([red, 0, 0]);
    editor().addFrame();
    stroke('KeyB');
    // The trailing space stands for the third frame, which is dark: the new frame went in at index
    // 1, before it.
    expect(lit()).toBe('A B ');
    fill(255);
    editor().addFrame();
    expect(editor().totalFrames).toHaveLength(255);
    expect(messages).toHaveLength(1);
    // Assigned directly, a list of 256 is ignored by the setter, and the 255 frames stay.
    fill(256);
    expect(editor().totalFrames).toHaveLength(255);
  });

  test('a copy is its own frame', () => {
    stroke('KeyA');
    editor().addFrame();
    editor().copyPreviousFrame();
    stroke('KeyB');
    expect(lit()).toBe('A AB');
  });

  test('each keyboard has its own, with their steps', () => {
    stroke('KeyA');
    stroke('KeyB');
    const other = attachKeyboard(appStore, { devAddr: 'port2', lightLayout: keyLightThreePicturesUserColor });
    appStore.setCurrentDeviceIdAddr(other.deviceType.id!, 'port2');
    // The other keyboard has no steps of its own yet. With a shared undo list, A would turn up
    // here.
    editor().undo();
    expect(editor().totalFrames).toEqual([]);
    stroke('KeyC');
    appStore.setCurrentDeviceIdAddr(device.deviceType.id!, 'port1');
    expect(lit()).toBe('AB');
    editor().undo();
    expect(lit()).toBe('A');
    // The flag is kept on the device, so it does not follow the switch to the other keyboard.
    appStore.shouldUpdateKeyboardColors = true;
    appStore.setCurrentDeviceIdAddr(other.deviceType.id!, 'port2');
    expect(appStore.shouldUpdateKeyboardColors).toBe(false);
  });
});

test('the preview shows every frame once, and ends with the next edit', async () => {
  vi.useFakeTimers();
  editor().totalFrames = [frameOf(1, 10), frameOf(2, 20), frameOf(3, 30)];
  // Not awaited: the run sleeps on fake timers, which move only in the loop below.
  void editor().previewLightEffectAnimation();
  const seen: unknown[] = [];
  // Each wait is the delay of the frame on show, so each reading comes right after a change. The
  // last, at 60 ms, finds the run ended with the index still on the last frame.
  for (const wait of [0, 10, 20, 30]) {
    await vi.advanceTimersByTimeAsync(wait);
    seen.push([editor().currentIndex, shown()[0], editor().isPlayingPreview]);
  }
  expect(seen).toEqual([
    [0, 1, true],
    [1, 2, true],
    [2, 3, true],
    [2, 3, false],
  ]);

  // The first run is still asleep when the second sets the playing flag again, and must not go on
  // because of it. `selectFrame` then ends the second, and waking either may not move the index
  // from 2.
  void editor().previewLightEffectAnimation();
  stroke('KeyB');
  void editor().previewLightEffectAnimation();
  editor().selectFrame(2);
  await vi.runAllTimersAsync();
  expect(editor()).toMatchObject({ currentIndex: 2, isPlayingPreview: false });
  vi.useRealTimers();
});

describe('layers of the keyboard', () => {
  test('the open frame is written to one, and no frame changes', () => {
    device.light.lightType = 'LightWave';
    editor().totalFrames = [frameOf(1), frameOf(2)];
    editor().selectFrame(1);
    editor().selectedCustomizationLayerToWrite = 3;
    const frames = editor().totalFrames;
    editor().writeSelectedCustomizationLayer();
    expect(device.light).toMatchObject({
      lightType: 'LightUserPicture',
      data: { LightUserPicture: { option_value: 2 } },
    });
    // Layer 3 counts from 1 in the editor and from 0 on the device, hence 2 here and in
    // `option_value`.
    expect(device.灯效编辑).toMatchObject({ 写入自定义层_index: 2, 写入自定义层: 'start_开始调用' });
    expect([editor().totalFrames, device.灯效编辑.currentIndex]).toEqual([frames, 1]);
  });

  // The colours have to become a frame before the frame is selected. Selecting repaints the
  // picture from the frame, and without one B would turn dark.
  test('without frames the colours of the keyboard picture are written', () => {
    appStore.keyboardState.keys['KeyB']!.keyColor = red;
    editor().writeSelectedCustomizationLayer();
    expect([lit(), shown()]).toEqual(['B', [0, red, 0]]);
  });

  test('one beyond the last counts as the last, and a sent work is read back from where it went', () => {
    // The highest layer is 1 while the keyboard has no record of the effect that runs, so an
    // effect that it has is set first.
    device.light.lightType = 'LightUserPicture';
    Object.assign(editor(), { selectedCustomizationLayerToRead: 5, selectedCustomizationLayerToWrite: 2 });
    expect(editor().selectedCustomizationLayerToRead).toBe(3);
    // Without a list of named layers the usual count of 3 applies.
    device.light.data['LightUserPicture']!.option_arr = undefined;
    expect(editor().getMaxCustomizationLayer()).toBe(3);
    appStore.shouldUpdateKeyboardColors = true;
    editor().readSeletedCustomizationLayer();
    appStore.shouldUpdateKeyboardColors = false;
    // The flag makes the read take the layer that was written, 2, in place of the 5 chosen above;
    // on the device that is index 1.
    expect(device.灯效编辑).toMatchObject({ 读取自定义层_index: 1, 读取自定义层: 'start_开始调用' });
  });

  test('a sent work is read back only as long as the keyboard shows it', async () => {
    const work = await encodeLightWork([frameOf(1)], new Uint8Array());
    await appStore.handleWriteLightEffect('static', work);
    expect(appStore.shouldUpdateKeyboardColors).toBe(true);
    // The flag holds only while effect and layer are those noted when it was set. Here the layer
    // differs; below, the layer is back at 0 and only the effect differs.
    device.light.data['LightUserPicture']!.option_value = 2;
    expect(appStore.shouldUpdateKeyboardColors).toBe(false);
    device.light.data['LightUserPicture']!.option_value = 0;
    device.light.lightType = 'LightWave';
    expect(appStore.shouldUpdateKeyboardColors).toBe(false);
    // Setting it notes whatever is on show now, even another effect.
    appStore.shouldUpdateKeyboardColors = true;
    expect(appStore.shouldUpdateKeyboardColors).toBe(true);
  });

  test('the picture takes the colours of the frame that was read', () => {
    appStore.keyboardState.keys['KeyB']!.keyColor = red;
    device.灯效编辑.灯效rgb_frames = [frameOf(blue)];
    appStore.updateKeyboardColorsFromWJ();
    // B keeps its red: this update leaves keys that the frame does not list, whereas selecting a
    // frame darkens them.
    expect(shown()).toEqual([blue, red, 0]);
  });

  test('nothing is asked of a keyboard that saves power or lacks the effect', () => {
    device.其他设置.省电模式是否开启 = true;
    editor().writeDynamicLightEffects();
    editor().writeSelectedCustomizationLayer();
    device.其他设置.省电模式是否开启 = false;
    device.light.data = {};
    editor().writeDynamicLightEffects();
    editor().readSeletedCustomizationLayer();
    // One check covers all four calls, as `eventStarted` looks at the read request and both write
    // requests.
    expect(appStore.eventStarted).toBe(false);
  });
});

describe('a saved effect', () => {
  const open = (data: Uint8Array) => editor().handleEditDynamicLightEffect({ data });

  test('opens in the editor', async () => {
    // The delays 0 and 255 both have to be accepted.
    const frames = [frameOf(red, 0), frameOf(blue, 255)];
    stroke('KeyC');
    expect(appStore.hasUnsavedWork()).toBe(true);
    await open(await encodeLightWork(frames, new Uint8Array([1, 2, 3])));
    expect(appStore.hasUnsavedWork()).toBe(false);
    expect(editor()).toMatchObject({ totalFrames: frames, currentIndex: 0, isEditing: true });
    expect(shown()).toEqual([red, 0, 0]);
    expect(appStore.current灯光设置页SubpageIndex).toBe(LightSettingsSubpage.灯光编辑);
    // Opening a work can be undone, so the drawing that it replaced is not lost.
    editor().undo();
    expect(lit()).toBe('C');
  });

  // Each row breaks one rule, some by the smallest step: 0x1000000 is one above white, and 256
  // frames are one too many.
  test.each([
    ['a colour beyond white', [frameOf(0x1000000)]],
    ['a broken delay', [frameOf(1, 1.5)]],
    ['a frame without keys', [{ delay: 1 }]],
    ['a key without a name', [{ allKey: [{ rgb: 1 }], delay: 1 }]],
    ['256 frames', Array(256).fill(frameOf(1))],
    ['no list', {}],
  ])('with %s changes nothing', async (_, frames) => {
    stroke('KeyC');
    await open(await encodeLightWork(frames as LightFrame[], new Uint8Array()));
    expect(lit()).toBe('C');
    expect(editor().isEditing).toBe(false);
  });

  test('without a preview, or cut off, changes nothing', async () => {
    // An empty list with no preview after it, then bytes that are no whole work. `open` has to
    // resolve both times, as a rejection would fail the test.
    await open(await deflateRaw(new TextEncoder().encode('[]')));
    await open(new Uint8Array([1, 2, 3]));
    expect(editor().isEditing).toBe(false);
  });
});

test('a preview shows each key as one flat face', () => {
  const face = (x: number) => ({ x, y: 0, width: 50, height: 66, type: 'key' as const, displayText: [] });
  // The drawing is 100 pixels wide, half the board, so KeyA takes the columns from 0 and KeyB
  // those from 25.
  const board = { width: 200, height: 66, layout: { KeyA: face(0), KeyB: face(50) } };
  const pixels = drawFrame({ allKey: [{ key: 'KeyA', rgb: 0x123456 }], delay: 0 }, board);
  const at = (x: number, y: number) => [...pixels.subarray((y * 100 + x) * 4, (y * 100 + x) * 4 + 4)];
  expect([at(0, 0), at(23, 31), at(25, 0)]).toEqual([
    [18, 52, 86, 255],
    [18, 52, 86, 255],
    [0, 0, 0, 255],
  ]);
  // Column 24 shows the background, like the empty last pixel of the picture: a gap of one pixel
  // parts the two faces.
  expect(at(24, 0)).toEqual(at(99, 32));
  // GIF counts delays in hundredths of a second, so milliseconds are rounded to tens, with 10 as
  // the least: 14 gives 10, and 255 gives 260.
  expect([0, 14, 255].map(gifDelay)).toEqual([10, 10, 260]);
});

test('a work is not lost behind the animation that begins while it is opened', async () => {
  const { 灯效编辑 } = device;
  const writing = appStore.handleWriteLightEffect(
    'dynamic',
    await encodeLightWork([frameOf(1)], new Uint8Array()),
  );
  // Set before the call is awaited, as if another animation had begun meanwhile. The work must
  // then be refused with a message, since a new request would overwrite the state of the running
  // one.
  灯效编辑.写入动态灯效 = 'ing_调用中';
  await writing;
  expect([灯效编辑.写入动态灯效, messages]).toEqual(['ing_调用中', ['写入中']]);
});
