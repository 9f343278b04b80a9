import { type ComponentType, memo } from 'react';
import { appStore } from '../../store';
import { type ArtBuilder, FlexBox, useArtCell, useDivRef, useFrameRefresh } from '../../ui_kit';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import type { KeyboardPicture } from '../helpers/picture_parts';
import { litKeysOf } from './lit_keys';

/** Makes the lighting picture of one keyboard from its art. That of the light editor shows colours and takes paint. */
export function makeLightSettingsKeyboard(buildPicture: ArtBuilder, isPainted: boolean): ComponentType {
  return memo(function LightSettingsKeyboard() {
    // Nobody moves the mouse while a preview plays.
    useFrameRefresh(isPainted && appStore.state_lightCustomizationPage.isPlayingPreview);
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: (container) => open(buildPicture(container), isPainted),
      onRefresh: ({ refresh }) => refresh(),
      onCleanup: ({ close }) => close(),
    });
    return <FlexBox divRef={ref} />;
  });
}

function open(picture: KeyboardPicture, isPainted: boolean) {
  const editor = appStore.state_lightCustomizationPage;
  const pictureBefore = editor.keyboardSvg;
  editor.keyboardSvg = (picture.root as SVGElement) ?? null;
  // Measures the keys, so it comes before the first one is hidden.
  const removeBrush = isPainted ? keyboardSvgHelper.addColorBrushEffects(picture) : undefined;
  picture.root?.classList.add('lightSettingsKeyboardSvg');

  const showKeys = litKeysOf(picture);
  return {
    refresh() {
      const { keys } = appStore.keyboardState;
      showKeys((key) => keys[key], isPainted);
    },
    close() {
      removeBrush?.();
      editor.keyboardSvg = pictureBefore;
    },
  };
}
