/*
 * Lays out the editor for key colours: the picture of the keyboard, the frames and tools below it,
 * and the panel for layers at the side. The frames live in the store's editor, and the colours on
 * the picture are a copy of the current one, brought over by useShownFrame. Pressing the mouse on
 * the picture first stops a running preview. Frames, play button and automatic modes appear only
 * for devices that support dynamic effects.
 */
import { useEffect, useLayoutEffect } from 'react';
import { PageVariantKind, usePageVariant } from '../../../../figma组件_Keybord_unsafe';
import { getStrings } from '../../../../JSON';
import { FrameStrip, OfOneDevice } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { MainTab, RadioButton, TextLabel, useFrameRefresh } from '../../../../ui_kit';
import { LightBrushToolbar } from './light_brush_toolbar';
import { LightLayerPanel } from './light_layer_panel';
import { PlayButton } from './play_button';
import './editor.css';

/** The colours of single keys, painted frame by frame, and what becomes of them. */
export function LightCustomEditor() {
  const editor = appStore.state_lightCustomizationPage;
  useFrameRefresh(editor.isPlayingPreview);
  useShownFrame();
  // Where this is false, data-animated gets undefined, and React leaves the attribute out. A plain
  // false would be written as the text "false", and a style that asks only for the attribute would
  // still match.
  const isAnimated = appStore.supportDynamicLightEffects;
  const picture = usePageVariant(PageVariantKind.LightCustomization, appStore.getCurrentDeviceId());
  return (
    <div className="light-editor" data-animated={isAnimated || undefined}>
      <div className="light-editor-main">
        {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys of the picture are the controls */}
        <div className="light-editor-picture" onMouseDown={editor.stopPreviewLightEffectAnimation}>
          {picture}
        </div>
        {isAnimated && (
          <div className="light-editor-row light-editor-frames">
            <FrameStrip frameObjectType="lightCustomization" maxWidth={840} />
            {editor.totalFrames.length > 0 && <PlayButton />}
          </div>
        )}
        {isAnimated && <ModeSwitches />}
        <LightBrushToolbar />
      </div>
      <div className="light-editor-side">
        <MainTab text={getStrings().写入设备} isCurrent />
        <OfOneDevice>
          <LightLayerPanel />
        </OfOneDevice>
      </div>
    </div>
  );
}

/**
 * Each name serves as the label, the key and the value stored in automaticMode.
 */
const automaticModes = ['自动生成帧动画', '自动补帧'] as const;

function ModeSwitches() {
  const editor = appStore.state_lightCustomizationPage;
  return (
    <div className="light-editor-row light-editor-modes">
      <TextLabel type="小标题" text={getStrings().编辑 || '编辑'} />
      {automaticModes.map((mode) => (
        <RadioButton
          key={mode}
          text={mode}
          isSelected={editor.automaticMode === mode}
          onClick={() => {
            // One field holds the mode, so at most one is on. Pressing the chosen one clears it,
            // and pressing the other replaces it.
            editor.automaticMode = editor.automaticMode === mode ? undefined : mode;
          }}
        />
      ))}
      <div className="light-editor-line" />
      <RadioButton
        text="隐藏帧率"
        isSelected={editor.hideFrameDelay}
        onClick={() => {
          editor.hideFrameDelay = !editor.hideFrameDelay;
        }}
      />
    </div>
  );
}

/** Brings the current frame onto the picture whenever somebody else than the user's pen has changed it. */
function useShownFrame() {
  const device = appStore.getCurrentDevice();
  const { 读取自定义层 } = device.灯效编辑;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another device, or the end of a read, brings other frames
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the colours of the former device or layer
    // do not flash up first.
    appStore.state_lightCustomizationPage.syncCurrentFrameToKeyboardColors();
  }, [device, 读取自定义层]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each device has keys of its own
  useEffect(() => {
    // Belongs to this run of the effect alone. When the device changes from A to B, the cleanup
    // turns the flag of A off, and a keyboard state for A that arrives late is dropped instead of
    // replacing that of B.
    let isOnShow = true;
    void appStore.createKeyboardStateAsync().then((state) => {
      if (!isOnShow) return;
      appStore.keyboardState = state;
      // The layout effect has already copied the frame, but onto the former keyboard state. The
      // new state needs the colours again, and only after it has been put in the store.
      appStore.state_lightCustomizationPage.syncCurrentFrameToKeyboardColors();
    });
    return () => {
      isOnShow = false;
      // Runs on a change of device and on leaving the page, so no preview goes on playing for a
      // keyboard that is no longer shown.
      appStore.state_lightCustomizationPage.stopPreviewLightEffectAnimation();
    };
  }, [device]);

  useEffect(() => {
    // The flag is a request for one read of the layer. It is cleared right after the look, so
    // coming back to the page does not read again unless something has set it anew.
    if (appStore.shouldUpdateKeyboardColors)
      appStore.state_lightCustomizationPage.readSeletedCustomizationLayer();
    appStore.shouldUpdateKeyboardColors = false;
    return () => {
      // The store outlives the page. Without this, the next visit would begin with an automatic
      // mode or the colour picker still switched on.
      Object.assign(appStore.state_lightCustomizationPage, {
        automaticMode: undefined,
        penColorPickerOn: false,
      });
      appStore.取消选择();
    };
  }, []);
}
