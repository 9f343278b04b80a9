import type { AppStore } from '../../app_store_shape';
import { darkFrame, paintedFrame } from './light_frames';

/** A stroke makes a frame for each key: with this key alone, or with all that was lit before. */
export type AutomaticMode = '自动生成帧动画' | '自动补帧';

export interface LightPen {
  /** 0xRRGGBB */
  penColor: number;
  prevPenColor: number;
  isRandomColor: boolean;
  /** The next pressed key gives the pen its colour. */
  penColorPickerOn: boolean;
  automaticMode: AutomaticMode | undefined;
  /** What the pen does to a key that it touches. A stroke begins with the first key after a press. */
  touchKey(key: string, beginsStroke: boolean): void;
}

interface Stroke {
  lastKey: string;
  mode: AutomaticMode | undefined;
}

const firstColour = 0x7184f1;
const randomColour = () => Math.floor(Math.random() * 0xffffff);

export function createLightPen(store: AppStore): LightPen {
  const editor = () => store.state_lightCustomizationPage;
  /** None after a press that picked a colour, or whose stroke found no room: it does nothing more. */
  let stroke: Stroke | undefined;

  /** Gives the key a frame of its own. False when nothing shall be painted. */
  function beginFrame(running: Stroke, isFirst: boolean): boolean {
    const { totalFrames, currentIndex, frameDelay, insertFrame } = editor();
    const current = totalFrames[currentIndex];
    if (!current || !running.mode) return true;
    const goesOn = isFirst || running.mode === '自动补帧';
    if (insertFrame({ ...(goesOn ? current : darkFrame(current)), delay: frameDelay })) return true;
    if (running.mode === '自动生成帧动画') return false;
    running.mode = undefined;
    return true;
  }

  function select(key: string): void {
    store.keyboardState.keys[key]!.isSelected = true;
    store.set当前选中按键(key);
    if (!store.selectedKeys.includes(key)) store.selectedKeys.push(key);
  }

  return {
    penColor: firstColour,
    prevPenColor: firstColour,
    isRandomColor: false,
    penColorPickerOn: false,
    automaticMode: undefined,

    touchKey(key, beginsStroke) {
      const state = store.keyboardState.keys[key];
      if (!state) return;
      if (beginsStroke) stroke = undefined;
      if (beginsStroke && editor().penColorPickerOn) {
        editor().penColor = state.keyColor;
        editor().penColorPickerOn = false;
        select(key);
        return;
      }
      // Whoever leaves a key and comes back from the gap beside it goes on where he was.
      if (!beginsStroke && (!stroke || stroke.lastKey === key)) return;

      if (beginsStroke) {
        editor().addUndoList();
        if (editor().totalFrames.length === 0) editor().addFrame();
      }
      stroke = { mode: editor().automaticMode, ...stroke, lastKey: key };
      if (!beginFrame(stroke, beginsStroke)) {
        stroke = undefined;
        return;
      }
      const frame = editor().totalFrames[editor().currentIndex];
      const colour = editor().isRandomColor ? randomColour() : editor().penColor;
      if (frame) editor().replaceCurrentFrame(paintedFrame(frame, key, colour));
      select(key);
    },
  };
}
