import { type ComponentType, memo } from 'react';
import { appStore, KeyboardHomePage, LightSettingsSubpage } from '../../store';
import { type ArtBuilder, FlexBox, useArtCell, useDivRef, useFrameRefresh } from '../../ui_kit';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import type { KeyboardPicture } from '../helpers/picture_parts';
import { litKeysOf } from './lit_keys';

/** Makes the lighting picture of one keyboard from its art. */
export function makeLightSettingsKeyboard(buildPicture: ArtBuilder): ComponentType {
  return memo(function LightSettingsKeyboard() {
    useFrameRefresh();
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: (container) => open(buildPicture(container)),
      onRefresh: ({ refresh }) => refresh(),
      onCleanup: ({ close }) => close(),
    });
    return <FlexBox divRef={ref} />;
  });
}

function open(picture: KeyboardPicture) {
  const showsColours =
    appStore.currentHomePageIndex === KeyboardHomePage.灯光设置页 &&
    appStore.current灯光设置页SubpageIndex === LightSettingsSubpage.灯光编辑;
  const editor = appStore.state_lightCustomizationPage;
  const pictureBefore = editor.keyboardSvg;
  editor.keyboardSvg = (picture.root as SVGElement) ?? null;
  // Measures the keys, so it comes before the first one is hidden.
  const removeBrush = keyboardSvgHelper.addColorBrushEffects(picture);
  picture.root?.classList.add('lightSettingsKeyboardSvg');

  const showKeys = litKeysOf(picture);
  return {
    refresh() {
      const { keys } = appStore.keyboardState;
      showKeys((key) => keys[key], showsColours);
    },
    close() {
      removeBrush?.();
      editor.keyboardSvg = pictureBefore;
    },
  };
}
