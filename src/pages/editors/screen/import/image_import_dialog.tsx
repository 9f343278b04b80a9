/*
 * Lets the user size a chosen picture with the wheel and drag it over an enlarged preview of the
 * device's screen before it is placed. Offset and size are kept in pixels of that screen, so one
 * place object both positions the preview image and goes to the drawing board on confirming. The
 * wheel sets the size and centres the picture again, while dragging changes the offset alone.
 * Confirming raises a flag in the store that disables both buttons until the board is done.
 */
import { type PointerEvent, useRef, useState } from 'react';
import { getStrings } from '../../../../JSON';
import { tellError } from '../../../../page_parts';
import type { PictureFile } from '../../../../pictures';
import { appStore } from '../../../../store';
import { Dialog, ModalCancelButton, ModalConfirmButton, pageZoom } from '../../../../ui_kit';
import { useWheel } from '../use_wheel';
import { importBoxSize } from './import_box';

/** Tenths of the size in which the picture just fits. */
const zooms = { least: 2, usual: 10, most: 30, step: 2 };

/** The user places a picture on the screen; a GIF moves meanwhile, and all its frames are placed alike. */
export function ImageImportDialog({ picture, onClose }: { picture: PictureFile; onClose: () => void }) {
  const strings = getStrings();
  const { kbW, kbH } = appStore.drawingBoard.drawBoardSize;
  const room = { width: innerWidth / pageZoom(), height: innerHeight / pageZoom() };
  const { box, dialog } = importBoxSize(kbW, kbH, room);
  // Computed once on mounting. Each zoom step is taken from this first size, so repeated turns of
  // the wheel add up no rounding errors.
  const [fitted] = useState(() => appStore.drawingBoard.placeFor(picture));
  const [zoom, setZoom] = useState(zooms.usual);
  const [offset, setOffset] = useState({ x: fitted.x, y: fitted.y });
  const preview = useRef<HTMLDivElement>(null);
  const grip = useRef<{ x: number; y: number }>(undefined);
  const place = { ...offset, w: (fitted.w * zoom) / 10, h: (fitted.h * zoom) / 10 };
  /** How large a pixel of the screen is. */
  const [columns, rows] = [box.width / kbW, box.height / kbH];

  useWheel(preview, ({ deltaY }) => {
    // Scrolling down gives a positive deltaY and shrinks the picture: 10 becomes 8, which is 80 %
    // of the fitted size. Deltas up to 1 leave the zoom alone.
    const turned = Math.abs(deltaY) > 1 ? zoom - Math.sign(deltaY) * zooms.step : zoom;
    const next = Math.min(zooms.most, Math.max(zooms.least, turned));
    setZoom(next);
    // Uses next, because zoom still holds the old value during this call. With a screen and a
    // fitted width of 160, zoom 8 gives (160 - 128) / 2 = 16.
    setOffset({ x: (kbW - (fitted.w * next) / 10) / 2, y: (kbH - (fitted.h * next) / 10) / 2 });
  });

  function move({ clientX, clientY }: PointerEvent) {
    if (!grip.current) return;
    const dx = (clientX - grip.current.x) / pageZoom();
    const dy = (clientY - grip.current.y) / pageZoom();
    // The grip follows the pointer, so each event adds just the way since the last one.
    grip.current = { x: clientX, y: clientY };
    // With 400 px for 160 pixels a column is 2.5 px wide, so a drag of 10 px moves the picture by
    // 4. The updater form counts moves that arrive before the next render.
    setOffset(({ x, y }) => ({ x: x + dx / columns, y: y + dy / rows }));
  }
  function release() {
    grip.current = undefined;
  }

  const { maskNoProgress: isTaking } = appStore.screenSettingsDemo;
  async function confirm() {
    appStore.screenSettingsDemo.maskNoProgress = true;
    try {
      await appStore.drawingBoard.takePicture(picture, place);
    } catch {
      tellError(picture.gif ? '无法识别该GIF图请重新上传' : '加载失败');
    }
    // Reached after a failure too, since the catch ends it there: the buttons are released and the
    // dialog closes either way.
    appStore.screenSettingsDemo.maskNoProgress = false;
    onClose();
  }

  return (
    <Dialog className="screen-import" aria-label={strings.滚动滚轮调整图片大小} style={dialog}>
      <div>{strings.滚动滚轮调整图片大小}</div>
      <div
        ref={preview}
        className="screen-import-preview"
        style={box}
        onPointerDown={({ clientX, clientY }) => {
          grip.current = { x: clientX, y: clientY };
        }}
        onPointerMove={move}
        onPointerUp={release}
        onPointerLeave={release}
      >
        <img
          src={picture.source}
          alt=""
          draggable={false}
          style={{
            left: place.x * columns,
            top: place.y * rows,
            width: place.w * columns,
            height: place.h * rows,
          }}
        />
      </div>
      <div className="screen-import-buttons">
        <ModalCancelButton text={strings.取消} disabled={isTaking} onClick={onClose} />
        <ModalConfirmButton text={strings.确定} disabled={isTaking} onClick={confirm} />
      </div>
    </Dialog>
  );
}
