/*
 * Edits the frame list of the current device and moves back and forth through its earlier states.
 * An edit here builds a new list and hands it to `show`, which stops the preview, stores list and
 * index and repaints the keyboard picture. Old lists stay as they were, so the undo and redo steps
 * can hold plain references to them. A caller has to call `addUndoList` before an edit that is to
 * be undone; only `copyPreviousFrame` and `setFrameDelay` do so themselves.
 */
import { deepEqual } from '../../../common';
import { toastRequests } from '../../../driver_link';
import type { AppStore } from '../../app_store_shape';
import { defaultKeyColor } from '../../constants';
import type { LightFrame, LightStep } from '../../device_state/light';
import { coloursOf, darkFrame, shownColours } from './light_frames';

const mostSteps = 10;

/** Edits of the frames. Each ends the preview, and ends with the current frame on the keyboard picture. */
export interface FrameEdits {
  selectFrame(index: number): void;
  /** A black frame after the current one. */
  addFrame(): void;
  /** Puts this frame after the current one. False when there is no room for it, and the user is told. */
  insertFrame(frame: LightFrame): boolean;
  replaceCurrentFrame(frame: LightFrame): void;
  removeCurrentFrame(): void;
  copyPreviousFrame(): void;
  clearCurrentFrame(): void;
  clearAllFrames(): void;
  setFrameDelay(index: number, delay: number): void;

  /** Notes the present state, so that `undo` comes back to it. Adds nothing when it was noted last. */
  addUndoList(): void;
  undo(): void;
  redo(): void;

  syncCurrentFrameToKeyboardColors(): void;
  syncKeyboardColorsToCurrentFrame(): void;
}

export function createFrameEdits(store: AppStore): FrameEdits {
  // Looked up at each call, as the store's page state can be replaced. No method here uses `this`,
  // so each can be called detached, as `addFrame` does with `insertFrame`.
  const editor = () => store.state_lightCustomizationPage;
  const currentFrame = () => editor().totalFrames[editor().currentIndex];

  // The preview stops first: a run still asleep then finds the flag off when it wakes and leaves
  // the index alone. Colours come last, as they are read from the new list and index.
  function show(frames: readonly LightFrame[], index: number) {
    editor().stopPreviewLightEffectAnimation();
    editor().totalFrames = frames;
    editor().currentIndex = index;
    editor().syncCurrentFrameToKeyboardColors();
  }

  // Lists are compared by reference, which is enough because edits replace them. When ten steps
  // are held, the oldest drops out.
  function note(steps: LightStep[]) {
    const { currentIndex, totalFrames } = editor();
    const last = steps.at(-1);
    if (last?.totalFrames === totalFrames && last.currentIndex === currentIndex) return;
    if (steps.length === mostSteps) steps.shift();
    steps.push({ currentIndex, totalFrames });
  }

  function goBack(steps: LightStep[], wayBack: LightStep[]) {
    // Nothing was changed since: going there would look as if nothing happened.
    while (steps.length > 0 && deepEqual(steps.at(-1)!.totalFrames, editor().totalFrames)) steps.pop();
    const step = steps.pop();
    if (!step) return;
    // The present state has to be noted before `show` replaces it, or the opposite direction could
    // not return to it.
    note(wayBack);
    show(step.totalFrames, step.currentIndex);
  }

  return {
    selectFrame: (index) => show(editor().totalFrames, index),

    addFrame() {
      const { frameDelay, insertFrame } = editor();
      insertFrame(darkFrame({ allKey: shownColours(store.keyboardState), delay: frameDelay }));
    },
    insertFrame(frame) {
      const { totalFrames, currentIndex, MAX_FRAMES } = editor();
      if (totalFrames.length >= MAX_FRAMES) {
        toastRequests.next({ type: 'warning', message: '帧数超过最大帧数,最多只能添加255帧' });
        return false;
      }
      // An empty list reports index 0, so its first frame goes to 0 and not to 1.
      const place = totalFrames.length === 0 ? 0 : currentIndex + 1;
      show(totalFrames.toSpliced(place, 0, frame), place);
      return true;
    },
    replaceCurrentFrame(frame) {
      const { totalFrames, currentIndex } = editor();
      if (totalFrames.length > 0) show(totalFrames.with(currentIndex, frame), currentIndex);
    },
    removeCurrentFrame() {
      const { totalFrames, currentIndex } = editor();
      // The frame before becomes the current one, such as 1 after 2. At 0 the index stays and the
      // next frame moves up.
      if (totalFrames.length > 0) show(totalFrames.toSpliced(currentIndex, 1), Math.max(0, currentIndex - 1));
    },
    copyPreviousFrame() {
      const previous = editor().totalFrames[editor().currentIndex - 1];
      if (!previous) return;
      editor().addUndoList();
      // Both frames now share one `allKey` list, so recolouring either has to give it a new list.
      editor().replaceCurrentFrame({ ...previous });
    },
    clearCurrentFrame() {
      const frame = currentFrame();
      if (frame) editor().replaceCurrentFrame(darkFrame(frame));
    },
    clearAllFrames() {
      if (editor().totalFrames.length > 0) show([], 0);
      store.reset_当前选中按键_单键();
    },
    setFrameDelay(index, delay) {
      const { totalFrames, currentIndex } = editor();
      const frame = totalFrames[index];
      if (!frame || frame.delay === delay) return;
      editor().addUndoList();
      show(totalFrames.with(index, { ...frame, delay }), currentIndex);
    },

    addUndoList: () => note(editor().undoList),
    undo: () => goBack(editor().undoList, editor().redoList),
    redo: () => goBack(editor().redoList, editor().undoList),

    /** A key that the frame does not list is dark. */
    syncCurrentFrameToKeyboardColors() {
      const frame = currentFrame();
      const colours = frame && coloursOf(frame);
      for (const [key, state] of Object.entries(store.keyboardState.keys))
        state.keyColor = colours?.get(key) ?? defaultKeyColor;
      editor().updateKeyboardColors();
    },
    syncKeyboardColorsToCurrentFrame() {
      const frame = currentFrame();
      if (!frame) return;
      const { keys } = store.keyboardState;
      // The frame keeps its own set of keys: one that the keyboard lacks keeps its colour, and one
      // that the frame lacks is not added.
      const allKey = frame.allKey.map(({ key, rgb }) => ({ key, rgb: keys[key]?.keyColor ?? rgb }));
      editor().replaceCurrentFrame({ ...frame, allKey });
    },
  };
}
