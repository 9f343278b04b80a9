/*
 * Offers the tools for painting keys and the operations on frames. The pen's modes and colour live
 * in the editor of the store, not in this component, so each press writes there. The colour
 * button, the picker and the random colour shut each other out: choosing one clears the modes of
 * the others. Operations come from a table that is filtered by what the keyboard supports.
 */
import type { RefObject } from 'react';
import { getStrings } from '../../../../JSON';
import { LightColourButton } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { IconButton, RadioButton, SpecialKeyIconCell, TextLabel } from '../../../../ui_kit';

/**
 * A function and not a constant, so that the store is asked at each use and not once when the
 * module loads.
 */
const editor = () => appStore.state_lightCustomizationPage;

interface FrameOperation {
  icon: string;
  run: () => void;
  /** Also for keyboards that take still pictures alone. */
  isForStill?: true;
  /** Moves between the steps, and is none itself. */
  isHistory?: true;
}

/**
 * The icon also serves as the React key of its button, so no two operations may share one.
 */
const frameOperations: FrameOperation[] = [
  { icon: '清空当前帧', run: () => editor().clearCurrentFrame(), isForStill: true },
  { icon: '加帧', run: () => editor().addFrame() },
  { icon: '减帧', run: () => editor().removeCurrentFrame() },
  { icon: '复制上一帧', run: () => editor().copyPreviousFrame() },
  { icon: '撤回', run: () => editor().undo(), isHistory: true },
  { icon: '恢复', run: () => editor().redo(), isHistory: true },
  { icon: '删除所有帧', run: () => editor().clearAllFrames() },
];

/** What the pen paints with, and what can be done with frames. */
export function LightBrushToolbar({ containerRef }: { containerRef?: RefObject<HTMLDivElement | null> }) {
  const strings = getStrings();
  const { penColor, penColorPickerOn, isRandomColor } = editor();
  // Without support for dynamic effects only the clearing of the current frame is left, the one
  // entry marked for still pictures.
  const offered = frameOperations.filter((one) => one.isForStill || appStore.supportDynamicLightEffects);
  return (
    <div ref={containerRef} className="light-editor-row light-editor-tools">
      <div className="light-editor-pen">
        <div>
          <TextLabel type="正文内容" text={strings.画笔颜色} />
          <LightColourButton
            color={penColor}
            onClick={() => Object.assign(editor(), { isRandomColor: false, penColorPickerOn: false })}
            onChange={(colour) => {
              editor().penColor = colour;
            }}
          />
        </div>
        <div>
          <TextLabel type="正文内容" text={strings.取色器} />
          <IconButton
            type="ColorPickerPen"
            on={penColorPickerOn}
            onClick={() =>
              Object.assign(editor(), { isRandomColor: false, penColorPickerOn: !penColorPickerOn })
            }
          />
        </div>
        <RadioButton
          text="随机颜色"
          isSelected={isRandomColor}
          onClick={() => Object.assign(editor(), { isRandomColor: !isRandomColor, penColorPickerOn: false })}
        />
      </div>
      <div className="light-editor-operations">
        {offered.map(({ icon, run, isHistory }) => (
          <SpecialKeyIconCell
            key={icon}
            type={icon}
            onClick={() => {
              // The step is recorded before the operation runs, so that undo can lead back to the
              // state before it. Undo and redo are left out, because recording them would add
              // steps to the very list they move through.
              if (!isHistory) editor().addUndoList();
              run();
            }}
          />
        ))}
      </div>
    </div>
  );
}
