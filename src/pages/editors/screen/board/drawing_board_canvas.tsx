/*
 * Lets the user draw on the current frame, zoom it with the wheel and move it while the space bar
 * is held. `press`, `move` and `release` carry out one pointer action at a time: `grip` is set
 * while the board is moved, `stroke` while cells are painted. Painted cells go to the board's
 * `stamp`, and `saveCanvas` follows at the end of the stroke. `useBoard` ties the canvas element
 * to the store, and `useKeys` handles the space bar, undo and redo.
 */
import { type CSSProperties, type PointerEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { getStrings } from '../../../../JSON';
import { ImageUtil } from '../../../../pictures';
import { appStore } from '../../../../store';
import { LargeButton, useWindowKeys } from '../../../../ui_kit';
import { useWheel } from '../use_wheel';
import { type Cell, cellsBetween, type View, wholeView, within, zoom } from './stroke';

const board = () => appStore.drawingBoard;

const isTextField = (target: EventTarget | null) =>
  target instanceof HTMLElement && !!target.closest('input, textarea, [role="dialog"]');

/** The current frame as a grid of cells, one for each pixel of the screen. */
export function DrawingBoardCanvas() {
  const box = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const [view, setView] = useState(wholeView);
  const [isPanning, setPanning] = useState(false);
  const grip = useRef<Cell>(undefined);
  // The object alone says that a stroke is running; `last` is missing until a cell has been
  // painted.
  const stroke = useRef<{ last?: Cell }>(undefined);
  const { kbW, kbH, pxSize, space } = board().drawBoardSize;
  const [width, height] = [kbW * (pxSize + space), kbH * (pxSize + space)];
  useBoard(canvas, width, height);
  useKeys(setPanning);

  const sizeOfBox = () => ({ width: box.current!.clientWidth, height: box.current!.clientHeight });
  useWheel(box, (event) => {
    if (isPanning || stroke.current) return;
    const { left, top } = box.current!.getBoundingClientRect();
    const pointer = { x: event.clientX - left, y: event.clientY - top };
    setView(zoom(view, event.deltaY < 0 ? 1 : -1, pointer, sizeOfBox()));
  });

  function press(event: PointerEvent) {
    if (event.button !== 0 || !board().isReady) return;
    board().addUndoList();
    if (isPanning) {
      grip.current = { x: event.clientX, y: event.clientY };
      return;
    }
    stroke.current = {};
    const { cell, isInGap } = cellAt(canvas.current!, event);
    // A press in the gap between cells paints nothing, yet the stroke has begun. `move` doesn't
    // look at gaps, so a fast or slanting stroke isn't broken by them.
    if (!isInGap) paintTo(cell);
  }
  function move(event: PointerEvent) {
    if (grip.current) {
      const { clientX: x, clientY: y } = event;
      const moved: View = { ...view, x: view.x + x - grip.current.x, y: view.y + y - grip.current.y };
      // The grip follows the pointer, because each event adds only the distance since the one
      // before. From a fixed grip the same distance would be added again and again.
      grip.current = { x, y };
      setView(within(moved, sizeOfBox()));
    } else if (stroke.current) paintTo(cellAt(canvas.current!, event).cell);
  }
  function release() {
    grip.current = undefined;
    // Also called when the pointer leaves the canvas, with or without a button down. Only a stroke
    // is saved, and only once, as the ref is emptied first.
    if (!stroke.current) return;
    stroke.current = undefined;
    board().saveCanvas();
  }
  function paintTo(cell: Cell) {
    for (const each of cellsBetween(stroke.current!.last, cell)) board().stamp(each.x, each.y);
    stroke.current!.last = cell;
  }

  const size = { '--board-ratio': width / height, '--board-width': `${width}px` };
  const isWhole = view.scale === 1 && view.x === 0 && view.y === 0;
  return (
    <div className="screen-board-room" style={size as CSSProperties}>
      <div ref={box} className="screen-board" data-panning={isPanning || undefined}>
        <canvas
          ref={canvas}
          style={{ transform: `translate(${view.x}px, ${view.y}px) scale(${view.scale})` }}
          onPointerDown={press}
          onPointerMove={move}
          onPointerUp={release}
          onPointerLeave={release}
          onContextMenu={(event) => event.preventDefault()}
        />
        {!isWhole && (
          <div className="screen-board-reset">
            <LargeButton text={getStrings().还原画板} onClick={() => setView(wholeView)} />
          </div>
        )}
      </div>
    </div>
  );
}

/** Puts the current frame on the canvas. */
function useBoard(canvas: { current: HTMLCanvasElement | null }, width: number, height: number) {
  useLayoutEffect(() => {
    // Setting the size of a canvas wipes its picture. That is why the effect runs again for a new
    // size and has the frame drawn once more below.
    Object.assign(canvas.current!, { width, height });
    board().setCanvas(canvas.current);
    const { totalFrames, currentIndex, drawBoardSize } = board();
    // Without frames the board starts with one black frame. Otherwise the current frame is shown
    // again, or the first if the index lies past the end: index 3 of 3 frames becomes 0.
    if (totalFrames.length === 0) {
      board().currentIndex = 0;
      board().totalFrames = [ImageUtil.getBlackPic(drawBoardSize.kbW, drawBoardSize.kbH)];
      board().initCanvas();
    } else void board().selectFrame(currentIndex < totalFrames.length ? currentIndex : 0);
    appStore.isCanvasLoaded = true;
    return () => {
      appStore.isCanvasLoaded = false;
      board().setCanvas(null);
    };
  }, [canvas, width, height]);
}

const steps: Readonly<Record<string, () => void>> = {
  z: () => board().undo(),
  y: () => board().redo(),
};

/** Keyboards of other scripts have the Latin letters on the same keys as the English one. */
const letterOf = ({ key, code }: KeyboardEvent) =>
  /^[a-z]$/i.test(key) ? key : code.replace('Key', '').toLowerCase();

/** The space bar moves the board instead of drawing; text fields keep their keys. */
function useKeys(setPanning: (isPanning: boolean) => void) {
  useWindowKeys({
    preventDefault: false,
    onKeyDown(event) {
      if (isTextField(event.target)) return;
      // Counts only with Ctrl. On a Cyrillic layout the key with the code "KeyZ" gives no Latin
      // letter, so the code is used and becomes "z".
      const step = event.ctrlKey ? steps[letterOf(event)] : undefined;
      if (event.key !== ' ' && !step) return;
      // Reached only for the space bar and the two shortcuts, which would otherwise scroll the
      // page or press a focused button. Other keys keep their effect.
      event.preventDefault();
      if (event.key === ' ') setPanning(true);
      if (!step) return;
      step();
      // No pointer is released after a key press, so the result is saved here.
      board().saveCanvas();
    },
    onKeyUp(event) {
      if (event.key !== ' ') return;
      if (!isTextField(event.target)) event.preventDefault();
      // Done even in a text field: the focus may have moved there while the space bar was down,
      // and the board would go on panning.
      setPanning(false);
    },
  });
  useEffect(() => {
    // Nobody hears of a key that is let go in another window.
    const rest = () => setPanning(false);
    window.addEventListener('blur', rest);
    return () => window.removeEventListener('blur', rest);
  }, [setPanning]);
}

/** The canvas may be shown in any size. */
function cellAt(canvas: HTMLCanvasElement, { clientX, clientY }: PointerEvent) {
  const { pxSize, space } = board().drawBoardSize;
  const { left, top, width } = canvas.getBoundingClientRect();
  // The measured rectangle includes the zoom, so this factor turns window pixels into canvas
  // pixels: a canvas 960 wide that is shown 480 wide gives 2.
  const scale = canvas.width / width;
  const [u, v] = [(clientX - left) * scale, (clientY - top) * scale];
  const step = pxSize + space;
  const cell = { x: Math.floor(u / step), y: Math.floor(v / step) };
  // The gap lies right of and below each cell. With `pxSize` 8 and `space` 2, both u = 27 and u =
  // 29 belong to cell 2, which starts at 20; 27 - 8 is below 20 and hits the cell, 29 - 8 is above
  // it and hits the gap.
  return { cell, isInGap: u - pxSize > cell.x * step || v - pxSize > cell.y * step };
}
