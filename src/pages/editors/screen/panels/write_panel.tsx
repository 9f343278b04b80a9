/*
 * Chooses the layer and the frame delay for what is on the drawing board, then previews it, writes
 * it to the device or saves it as a work. The layers are set directly on the device's settings,
 * while the delay lives on the board and is copied to the device when its field is left. Previews
 * and the save dialog are opened by local state and vanish when that is cleared.
 */
import { useState } from 'react';
import { getStrings } from '../../../../JSON';
import { SaveToMyWorksDialog } from '../../../../page_parts';
import { appStore, type ScreenWorkKind } from '../../../../store';
import { DropDownList, LargeButton, TextLabel } from '../../../../ui_kit';
import { DigitsField } from './digits_field';
import { type PicturePreview, PicturePreviewPopup } from './picture_preview_popup';

/**
 * Milliseconds; the field itself accepts up to six digits, so the limit is applied on leaving it.
 */
const longestInterval = 255;
/**
 * These texts also serve as the values of the list, so they have to be numerals that count from 1.
 */
const animationLayers = ['1', '2', '3'];

/** Brings what was drawn to the screen, or to the user's works. */
export function WritePanel() {
  const strings = getStrings();
  const { drawingBoard: board, state_screenSettingsPage: page, isUseIotSDK } = appStore;
  const { 屏幕设置: screen, deviceType } = appStore.getCurrentDevice();
  const [preview, setPreview] = useState<PicturePreview>();
  const [saved, setSaved] = useState<ScreenWorkKind>();
  // A single frame is a picture: the buttons that preview, write or save an animation stay
  // disabled.
  const hasAnimation = board.totalFrames.length > 1;
  const { isTooSlowForPictures } = appStore;

  async function showAnimation() {
    // Covers the page while the frames are being encoded, which may take a while.
    appStore.screenSettingsDemo.maskNoProgress = true;
    const gif = await board.getGif();
    appStore.screenSettingsDemo.maskNoProgress = false;
    // The popup revokes this URL when it unmounts or gets another source, so nothing here has to
    // release it. Without a result no popup opens.
    if (gif) setPreview(sized(URL.createObjectURL(new Blob([gif], { type: 'image/gif' }))));
  }
  return (
    <>
      <LayerChoice
        name={strings.静态图层}
        layers={page.screenLayers}
        layer={screen.layer}
        onChange={(layer) => {
          screen.layer = layer;
        }}
      />
      {deviceType.other?.screen?.hasThreeAnimations && (
        <LayerChoice
          name={strings.动态图层}
          layers={animationLayers}
          layer={screen.gifLayer}
          onChange={(layer) => {
            screen.gifLayer = layer;
          }}
        />
      )}
      <DigitsField
        name={strings.图片间隔}
        unit="ms"
        value={board.frameDelay}
        onType={(delay) => {
          // Takes each digit unlimited. Cutting to 255 here would disturb a number that is still
          // being typed.
          board.frameDelay = delay;
        }}
        onLeave={() => {
          // A typed 400 becomes 255 on leaving, and the device gets the limited value, so the
          // order of these two lines matters.
          board.frameDelay = Math.min(longestInterval, board.frameDelay);
          screen.frameDelay = board.frameDelay;
        }}
      />
      <LargeButton
        text={strings.预览图片}
        onClick={() => setPreview(sized(board.totalFrames[board.currentIndex]!))}
      />
      <LargeButton
        text={strings.预览动画}
        disabled={!hasAnimation || board.frameDelay === 0}
        onClick={showAnimation}
      />
      <TextLabel type="小标题" text={strings.操作} />
      <LargeButton
        text={strings.写入图片}
        disabled={isTooSlowForPictures}
        onClick={() => appStore.handleWritePicture()}
      />
      <LargeButton
        text={strings.写入动画}
        disabled={!hasAnimation || isTooSlowForPictures}
        onClick={() => appStore.handleWriteGif()}
      />
      {isUseIotSDK && (
        <>
          <LargeButton text={strings.保存图片} onClick={() => setSaved('image')} />
          <LargeButton text={strings.保存动画} disabled={!hasAnimation} onClick={() => setSaved('gif')} />
        </>
      )}
      {preview && <PicturePreviewPopup preview={preview} onClick={() => setPreview(undefined)} />}
      {saved && (
        <SaveToMyWorksDialog
          visible
          type={saved}
          onClose={() => setSaved(undefined)}
          onSave={(name) => {
            // Closes the dialog first. The next line can still use saved, because this closure
            // keeps the value of its own render.
            setSaved(undefined);
            void appStore.saveScreenWork(name, saved);
          }}
        />
      )}
    </>
  );
}

function sized(src: string): PicturePreview {
  const { kbW, kbH } = appStore.drawingBoard.drawBoardSize;
  // Very low screens would be hard to make out at double size: 60 x 9 is shown as 480 x 72, while
  // 160 x 80 becomes 320 x 160.
  const scale = kbH < 10 ? 8 : 2;
  return { src, w: kbW * scale, h: kbH * scale };
}

interface LayerChoiceProps {
  name: string;
  layers: readonly string[];
  /** From 0. */
  layer: number;
  onChange: (layer: number) => void;
}

/**
 * The store counts layers from 0 and the list from 1: layer 0 selects the entry with value 1, and
 * choosing 3 reports 2.
 */
function LayerChoice({ name, layers, layer, onChange }: LayerChoiceProps) {
  return (
    <div className="screen-panel-row">
      <TextLabel type="正文内容" text={name} wrap />
      <DropDownList
        name={name}
        value={layer + 1}
        options={layers.map((text) => ({ value: Number(text), text }))}
        onChange={(chosen) => onChange(chosen - 1)}
        width={90}
        height={36}
      />
    </div>
  );
}
