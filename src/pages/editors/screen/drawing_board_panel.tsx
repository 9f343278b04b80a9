/*
 * Puts the screen editor together: canvas, frame strip and tools in the main part, and beside it
 * tabs that show one panel at a time. A file picked in the toolbar goes to `choose`, which opens
 * it as a picture and keeps it in `chosen`. As long as that is set the import dialog is shown, and
 * `close` ends both.
 */
import { useState } from 'react';
import { getStrings } from '../../../JSON';
import { FrameStrip, tellError } from '../../../page_parts';
import { isGif, openPictureFile, type PictureFile } from '../../../pictures';
import { appStore } from '../../../store';
import { MainTab, TextLabel } from '../../../ui_kit';
import { DrawingBoardCanvas } from './board/drawing_board_canvas';
import { DrawingToolbar } from './board/drawing_toolbar';
import { ImageImportDialog } from './import/image_import_dialog';
import { OtherSettings } from './panels/other_settings';
import { WritePanel } from './panels/write_panel';

/**
 * The keys are also the names of the tab texts, and their order is that of the tabs.
 */
const panels = { 写入设备: WritePanel, 其他设置: OtherSettings };

/** The board with its tools and frames, and what becomes of them. */
export function DrawingBoardPanel() {
  // An initializer runs during the first render, before the canvas below reads the board's size.
  // An effect here would run after those of the canvas.
  useState(() => appStore.fitBoardToScreen());
  const [panel, setPanel] = useState<keyof typeof panels>('写入设备');
  const [chosen, setChosen] = useState<PictureFile>();
  const strings = getStrings();
  const { currentIndex, totalFrames } = appStore.drawingBoard;
  const Panel = panels[panel];

  async function choose(file: File) {
    try {
      setChosen(await openPictureFile(file));
    } catch {
      // `chosen` is untouched when opening fails, so no dialog appears; only the message depends
      // on the kind of file.
      tellError(isGif(file) ? '无法识别该GIF图请重新上传' : '加载失败');
    }
  }
  function close() {
    // Closed while the reference is still at hand, since the next line drops it.
    chosen?.close();
    setChosen(undefined);
  }

  return (
    <div className="screen-editor">
      <div className="screen-editor-main">
        <DrawingBoardCanvas />
        <FrameStrip frameObjectType="drawingBoard" />
        <TextLabel type="正文内容" text={`${strings.帧数} ${currentIndex + 1}/${totalFrames.length}`} />
        <DrawingToolbar onImageFileSelected={choose} />
      </div>
      <div className="screen-editor-side">
        <div className="screen-editor-tabs">
          {(Object.keys(panels) as (keyof typeof panels)[]).map((name) => (
            <MainTab
              key={name}
              text={strings[name]}
              isCurrent={name === panel}
              hideShadow
              onClick={() => setPanel(name)}
            />
          ))}
        </div>
        <div className="screen-panel">
          <Panel />
        </div>
      </div>
      {chosen && <ImageImportDialog picture={chosen} onClose={close} />}
    </div>
  );
}
