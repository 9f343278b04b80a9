/*
 * Shows the drawing tools and the frame commands of the board. `tool` marks the tool in use, and
 * `open` the one whose popover may be shown. There are two colours: `penColour` is the user's
 * choice, while `pen.color` is what the pen draws with, and the eraser replaces only the latter.
 * The commands in `operations` act on the board, undo and redo by way of `step`.
 */
import { type ReactNode, useRef, useState } from 'react';
import { ColorUtil } from '../../../../common';
import { showToast } from '../../../../driver_link';
import { getStrings, joinTexts } from '../../../../JSON';
import { HelpMark, usePressOutside } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { openColorPicker, PlainSpecialKeyIconCell } from '../../../../ui_kit';
import { PenSizePopover } from './pen_size_popover';
import { PhotoPickerButton } from './photo_picker_button';

const board = () => appStore.drawingBoard;

/** Leaves black that counts as drawn: the screen has to be sent it. */
const eraserColour = 1;

/**
 * Each name is the icon type and the React key as well, so it must not occur twice.
 */
const operations: [name: string, run: () => unknown][] = [
  ['加帧', addFrame],
  ['减帧', () => board().reduceFrame()],
  ['复制上一帧', () => board().copyPrevious()],
  ['撤回', () => step(() => board().undo())],
  ['恢复', () => step(() => board().redo())],
  ['清空当前帧', () => board().clearCurrentFrame()],
  ['删除所有帧', () => board().cleanAll()],
];

type Tool = '画笔' | '橡皮擦' | '画笔颜色';

export function DrawingToolbar({ onImageFileSelected }: { onImageFileSelected: (file: File) => void }) {
  const bar = useRef<HTMLDivElement>(null);
  const [tool, setTool] = useState<Tool>();
  const [open, setOpen] = useState<Tool>();
  // The whole bar counts as inside, so a click on a tool reaches `take` with `open` unchanged and
  // can close its own popover.
  usePressOutside(open !== undefined, [bar], () => setOpen(undefined));

  const setPenColour = (color: number) => board().setPen({ ...board().pen, color });
  // The eraser that was used last is put away with the tools.
  useState(() => setPenColour(board().penColour));
  function take(next: Tool) {
    setTool(next);
    // Taking the same tool again closes its popover, but the tool stays in use.
    setOpen(next === open ? undefined : next);
    setPenColour(next === '橡皮擦' ? eraserColour : board().penColour);
  }
  function chooseColour() {
    take('画笔颜色');
    const { left, top } = bar.current!.getBoundingClientRect();
    openColorPicker({
      value: ColorUtil.numToUiColor(board().penColour),
      position: { left: `${left + 160}px`, top: `${top}px` },
      onChange(next) {
        // Kept apart from the pen, so that this colour comes back when the pen is taken after the
        // eraser.
        board().penColour = next;
        setPenColour(next);
      },
    });
  }
  const penTile = (name: Tool, onClick: () => void, popover?: ReactNode) => (
    <div className="screen-tool">
      <PlainSpecialKeyIconCell
        type={name}
        page="screen"
        alwaysShowText
        isCurrent={tool === name}
        onClick={onClick}
      />
      {open === name && popover}
    </div>
  );
  return (
    <div ref={bar} className="screen-tools">
      {penTile('画笔', () => take('画笔'), <PenSizePopover />)}
      {penTile('橡皮擦', () => take('橡皮擦'), <PenSizePopover />)}
      {penTile('画笔颜色', chooseColour)}
      <PhotoPickerButton onOpen={() => setTool(undefined)} onChange={onImageFileSelected} />
      {operations.map(([name, run]) => (
        <PlainSpecialKeyIconCell key={name} type={name} page="screen" alwaysShowText onClick={run} />
      ))}
      <HelpMark text="弹窗_屏幕设置画板提示文本" position="top" />
    </div>
  );
}

function step(change: () => void) {
  // The change comes first, or the state before it would be saved.
  change();
  board().saveCanvas();
}

async function addFrame() {
  const { totalFrames, maxFrameCount } = board();
  // Checked before a frame is added: with a limit of 10 the tenth frame still goes in, and the
  // next try shows the toast with "(10)".
  if (totalFrames.length < maxFrameCount) return board().addFrame();
  const message = joinTexts(getStrings().帧数超过最大限制, `(${maxFrameCount})`);
  showToast({ type: 'error', message });
}
